// Hidden/Custom/FX_DigitalMatrixDistortion
// _Value: the size of the blocks; _Value2: how far they shift the picture; _Value5: how fast they fall.
uniform float _TimeX, _Value, _Value2, _Value5;

void main() {
    vec2 cell = floor(uv * _TargetSize / _TargetSize.y * 60.0 / _Value);
    float column = Scatter(vec2(cell.x, 1.0));
    float trail = pow(1.0 - fract(cell.y * _Value / 60.0 + _TimeX * _Value5 * (0.5 + column) + column * 7.0), 4.0);
    float block = trail * Scatter(cell + floor(_TimeX * 6.0));
    result = texture(_MainTex, uv + vec2(0.4, 1.0) * block * _Value2 * 0.02);
    result.rgb += vec3(0.05, 0.3, 0.2) * block * min(abs(_Value2), 1.0);
}
