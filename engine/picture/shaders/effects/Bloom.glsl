// Effects/Bloom
// A small picture for Effects/Colours: what the bright places around give to each pixel, and in its alpha what
// the vignette leaves.
uniform vec4 _Center;
uniform float _Vignette;
uniform float _Smoothness;

void main() {
    vec3 glow = vec3(0.0);
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 2.39996, radius = 1.4 * sqrt(float(i) + 0.5);
        vec3 near = texture(_MainTex, uv + vec2(cos(angle), sin(angle)) * radius / _TargetSize).rgb;
        glow += max(near - 0.7, 0.0) / 0.3;
    }
    vec2 way = abs(uv - _Center.xy) * _Vignette * 3.0;
    float inside = pow(clamp(1.0 - dot(way, way), 0.0, 1.0), max(_Smoothness, 0.01) * 5.0);
    result = vec4(glow / 12.0, inside);
}
