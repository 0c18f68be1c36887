// Effects/ColorSplit
// Red and blue stand apart; amount is in hundredths of the width.
uniform float _Amount;

void main() {
    vec2 way = vec2(_Amount * 0.01, 0.0);
    vec4 texel = texture(_MainTex, uv);
    result = vec4(texture(_MainTex, uv + way).r, texel.g, texture(_MainTex, uv - way).b, texel.a);
}
