// Hidden/Custom/SuperComputerEffect
// Six-sided cells that glow towards the rim. _Value: how many; _Value2: how much they flicker.
uniform float _TimeX, _Value, _Value2, _PositionX, _PositionY, _Radius, _BorderSize, _AlphaHexa, _SpotSize;
uniform vec4 _BorderColor;

void main() {
    const vec2 pitch = vec2(1.0, 1.732);
    vec2 grid = (uv - 0.5) * _TargetSize / _TargetSize.y * _Value * 1.6;
    vec2 even = mod(grid, pitch) - pitch * 0.5, odd = mod(grid - pitch * 0.5, pitch) - pitch * 0.5;
    vec2 inCell = dot(even, even) < dot(odd, odd) ? even : odd;
    float toEdge = 0.5 - max(abs(inCell.x), dot(abs(inCell), pitch * 0.5));
    float line = 1.0 - smoothstep(0.0, 0.06 * abs(_BorderSize) + 0.001, toEdge);
    float flicker = 0.5 + 0.5 * sin(_TimeX * 20.0 + 6.283 * Scatter(round((grid - inCell) / pitch * 2.0)));
    float away = length((uv - 0.5) * 2.0 - vec2(_PositionX, _PositionY));
    float rim = smoothstep(0.0, 1.0, (away - _Radius) * _SpotSize * 0.6);
    float glow = rim * _AlphaHexa * _BorderColor.a * (0.2 + 0.6 * line + 0.2 * flicker * _Value2);
    result = texture(_MainTex, uv);
    result.rgb = result.rgb * (1.0 - 0.4 * min(glow, 1.0)) + (_BorderColor.rgb + 0.2 * line) * glow;
}
