// SoftDot
// A round spot that fades outwards.
uniform vec4 _Color;

void main() {
    float inside = smoothstep(1.0, 0.35, length(uv - 0.5) * 2.0);
    result = Tinted(vec4(inside), colour * _Color);
}
