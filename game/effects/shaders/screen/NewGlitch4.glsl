// Hidden/Custom/NewClitch4
uniform float _TimeX, _Speed, Fade;

void main() {
    float moment = floor(_TimeX * _Speed * 12.0);
    float block = Scatter(floor(uv * vec2(7.0, 18.0)) + moment) * Scatter(floor(uv * vec2(19.0, 5.0)) - moment);
    float broken = step(0.45, block) * Fade;
    result = texture(_MainTex, uv + broken * (vec2(Scatter(vec2(block)), block) - 0.5) * 0.1);
    result.rgb = mix(result.rgb, result.brg * 1.3, broken * step(0.65, block));
}
