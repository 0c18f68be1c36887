// SpriteLit
// A picture times its colour, in the light of its sorting layer.
uniform vec4 _Color;
uniform vec4 _EmissionColor;

void main() {
    result = Tinted(Tinted(texture(_MainTex, uv), colour), _Color);
    result.rgb = result.rgb * Light() + result.a * _EmissionColor.rgb * _EmissionColor.a;
}
