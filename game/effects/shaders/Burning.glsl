// Burning
// A picture that glows and crumbles away from its top, as _Destroyer_Value_1 goes from 0 to 1.
uniform float _Destroyer_Value_1;

void main() {
    float grain = sin(uv.x * 37.0 + sin(uv.y * 23.0) * 2.0) * sin(uv.y * 29.0 + uv.x * 11.0);
    float left = 1.1 - uv.y * 0.8 + grain * 0.15 - _Destroyer_Value_1 * 1.3;
    vec4 texel = Tinted(texture(_MainTex, uv), colour);
    vec3 ember = vec3(1.0, 0.45, 0.1) * texel.a;
    result = vec4(mix(ember, texel.rgb * 0.5, smoothstep(0.05, 0.4, left)), texel.a) * step(0.0, left);
}
