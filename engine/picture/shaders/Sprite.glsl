// Sprite
// A picture times its colour, without light.
uniform vec4 _EmissionColor;

void main() {
    result = texture(_MainTex, uv) * tint;
    result.rgb += result.a * (_EmissionColor.rgb * _EmissionColor.a);
}
