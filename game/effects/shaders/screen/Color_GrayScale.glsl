// Hidden/Custom/Color_GrayScale
uniform float _Fade;

void main() {
    result = texture(_MainTex, uv);
    result.rgb = mix(result.rgb, vec3(Luma(result.rgb)), _Fade);
}
