// Sprite
// A picture times its colour, without light.
uniform vec4 _Color;
uniform vec4 _EmissionColor;

void main() {
    result = Tinted(Tinted(texture(_MainTex, uv), colour), _Color);
    result.rgb += result.a * _EmissionColor.rgb * _EmissionColor.a;
}
