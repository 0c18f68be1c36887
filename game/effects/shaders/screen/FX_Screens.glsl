// Hidden/Custom/FX_Screens
// _Value: screens in a row; _Value2: how often they change; _Value3, _Value4: how far the wall is shifted.
uniform float _TimeX, _Value, _Value2, _Value3, _Value4;
uniform vec4 _color;

void main() {
    vec2 wall = uv * _Value + vec2(_Value3, _Value4);
    vec2 toEdge = 0.5 - abs(fract(wall) - 0.5);
    float inside = _Value < 1.0 ? 1.0 : smoothstep(0.0, 0.04, min(toEdge.x, toEdge.y));
    float lit = pow(1.0 - fract(Scatter(floor(wall)) + _TimeX * _Value2), 6.0);
    result = texture(_MainTex, uv);
    result.rgb = (result.rgb + _color.rgb * _color.a * lit * 0.35) * (0.3 + 0.7 * inside);
}
