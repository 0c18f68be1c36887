// SpriteLit
// A picture times its colour, in the light of its sorting layer.
uniform vec4 _EmissionColor;

void main() {
    result = texture(_MainTex, uv) * tint;
    result.rgb = result.rgb * Light() + result.a * (_EmissionColor.rgb * _EmissionColor.a);
}
