// Effects/Gamma
uniform float _Amount;

void main() {
    result = texture(_MainTex, uv);
    result.rgb = pow(result.rgb, vec3(exp2(-_Amount)));
}
