// Effects/Vignette
// The edges take another colour.
uniform vec4 _Color;
uniform vec4 _Center;
uniform float _Amount;
uniform float _Smoothness;

void main() {
    vec4 texel = texture(_MainTex, uv);
    vec2 way = abs(uv - _Center.xy) * _Amount * 3.0;
    float inside = pow(clamp(1.0 - dot(way, way), 0.0, 1.0), max(_Smoothness, 0.01) * 5.0);
    result = vec4(texel.rgb * mix(_Color.rgb, vec3(1.0), inside), texel.a);
}
