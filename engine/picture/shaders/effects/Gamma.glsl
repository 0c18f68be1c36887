// Effects/Gamma
uniform float _Amount;

void main() {
    vec4 texel = texture(_MainTex, uv);
    result = vec4(pow(texel.rgb, vec3(exp2(-_Amount))), texel.a);
}
