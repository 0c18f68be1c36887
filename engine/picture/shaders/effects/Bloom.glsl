// Effects/Bloom
// Bright places shine beyond their edges.
uniform float _Amount;

void main() {
    vec4 texel = texture(_MainTex, uv);
    vec3 glow = vec3(0.0);
    for (int i = 0; i < 24; ++i) {
        float angle = float(i) * 2.39996, radius = 4.0 * sqrt(float(i) + 0.5);
        vec3 near = texture(_MainTex, uv + vec2(cos(angle), sin(angle)) * radius / _TargetSize).rgb;
        glow += max(near - 0.7, 0.0) / 0.3;
    }
    result = vec4(texel.rgb + glow / 24.0 * _Amount, texel.a);
}
