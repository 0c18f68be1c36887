// Logo
// A picture that comes out of the dark from its centre on: _Dark 1 hides it, 0 shows all of it.
uniform vec4 _Color;
uniform float _Dark;

void main() {
    const float kSoft = 0.5;
    float distance = length(uv - 0.5) / length(vec2(0.5));
    float edge = (1.0 - _Dark) * (1.0 + kSoft);
    float shown = 1.0 - smoothstep(edge - kSoft, edge, distance);
    result = Tinted(Tinted(texture(_MainTex, uv), colour), _Color) * shown;
}
