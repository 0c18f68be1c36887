// Effects/Bloom
// What the bright places around give to each pixel of a small picture; Effects/Colours adds it.
void main() {
    vec3 glow = vec3(0.0);
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 2.39996, radius = 1.4 * sqrt(float(i) + 0.5);
        vec3 near = texture(_MainTex, uv + vec2(cos(angle), sin(angle)) * radius / _TargetSize).rgb;
        glow += max(near - 0.7, 0.0) / 0.3;
    }
    result = vec4(glow / 12.0, 1.0);
}
