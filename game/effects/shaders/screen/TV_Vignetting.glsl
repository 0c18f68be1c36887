// Hidden/Custom/TV_Vignetting
// The texture's red darkens the corners, its green nearly all, and its blue is dirt.
uniform sampler2D Vignette;
uniform float _Vignetting, _Vignetting2, _VignettingDirt;
uniform vec4 _VignettingColor;

void main() {
    vec3 cover = texture(Vignette, uv).rgb * vec3(_Vignetting, _Vignetting2, _VignettingDirt);
    float clear = (1.0 - cover.r) * (1.0 - cover.g) * (1.0 - cover.b);
    result = texture(_MainTex, uv);
    result.rgb = mix(result.rgb, _VignettingColor.rgb, (1.0 - clear) * _VignettingColor.a);
}
