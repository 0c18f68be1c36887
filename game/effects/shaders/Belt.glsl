// Belt
// A lit picture that runs to the right, by its own width times Vector1_2C854536 a second.
uniform float Vector1_2C854536;

void main() {
    vec2 place = vec2(fract(uv.x - _Time * Vector1_2C854536), uv.y);
    result = Tinted(textureGrad(_MainTex, place, dFdx(uv), dFdy(uv)), colour);
    result.rgb *= Light();
}
