// Hidden/Custom/Color_Adjust_PreFilters
// Each colour is made of all three, and a constant.
uniform float _Red_R, _Red_G, _Red_B, _Green_R, _Green_G, _Green_B, _Blue_R, _Blue_G, _Blue_B;
uniform float _Red_C, _Green_C, _Blue_C, _FadeFX;

void main() {
    result = texture(_MainTex, uv);
    mat3 shares = mat3(_Red_R, _Red_G, _Red_B, _Green_R, _Green_G, _Green_B, _Blue_R, _Blue_G, _Blue_B);
    result.rgb = mix(result.rgb, clamp(result.rgb * shares + vec3(_Red_C, _Green_C, _Blue_C), 0.0, 1.0), _FadeFX);
}
