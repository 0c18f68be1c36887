// Hidden/Custom/FX_Glitch1
uniform float _TimeX, _Glitch;

void main() {
    float moment = floor(_TimeX * 10.0);
    float row = Scatter(vec2(floor(uv.y * 28.0), moment));
    float tear = step(0.75, row) * (Scatter(vec2(row, moment)) - 0.5) * 0.12 * _Glitch;
    vec2 place = uv + vec2(tear, 0.0), fringe = vec2(0.003 * _Glitch + tear * 0.2, 0.0);
    result = texture(_MainTex, place);
    result.r = texture(_MainTex, place + fringe).r;
    result.b = texture(_MainTex, place - fringe).b;
}
