// Hidden/Custom/Distortion_Aspiration
// _Value: the pull; _Value2, _Value3: where to; _Value4: how fast it pulses.
uniform float _TimeX, _Value, _Value2, _Value3, _Value4;

void main() {
    vec2 away = uv - vec2(_Value2, _Value3);
    float pull = _Value * (1.0 + 0.2 * sin(_TimeX * _Value4 * 3.0)) * 4.0 * exp(-5.0 * length(away));
    result = texture(_MainTex, uv + away * pull);
}
