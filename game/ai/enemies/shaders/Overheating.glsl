// Overheating
// A picture's shape as a white heat, which comes through in patches as _AnimatedBurn_Fade goes from 0 to 1.
uniform float _AnimatedBurn_Fade;

void main() {
    float patches = 0.5 + 0.25 * (sin(position.x * 11.0 + _Time * 9.0) + sin(position.y * 13.0 - _Time * 7.0));
    float heat = smoothstep(0.0, 0.5, _AnimatedBurn_Fade * 1.5 - patches);
    result = vec4(mix(vec3(1.0, 0.3, 0.05), vec3(1.0, 0.95, 0.8), heat), 1.0) * heat * texture(_MainTex, uv).a;
}
