// Glow
// Adds its colour to what lies behind, as light does.
uniform vec4 _Color;

void main() {
    result = Tinted(Tinted(texture(_MainTex, uv), colour), _Color);
    result.a = 0.0;
}
