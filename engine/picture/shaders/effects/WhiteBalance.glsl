// Effects/WhiteBalance
// Warmer or colder, greener or more purple.
uniform float _Temperature;
uniform float _Tint;

void main() {
    vec4 texel = texture(_MainTex, uv);
    vec3 balance = vec3(1.0 + 0.2 * _Temperature + 0.1 * _Tint, 1.0 - 0.2 * _Tint, 1.0 - 0.2 * _Temperature + 0.1 * _Tint);
    result = vec4(texel.rgb * balance, texel.a);
}
