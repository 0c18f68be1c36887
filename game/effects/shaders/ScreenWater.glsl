// ScreenWater
// Light that moves in water over the whole picture, by _SpriteFade.
uniform vec4 _Color;
uniform float _SpriteFade;

void main() {
    vec2 place = gl_FragCoord.xy / _TargetSize.y * 16.0;
    float wave = sin(place.x + _Time + sin(place.y * 1.7 - _Time)) + sin(place.y * 1.3 + _Time * 0.8);
    float light = 0.25 + 0.2 * smoothstep(0.6, 1.9, wave);
    result = Tinted(vec4(light * _SpriteFade), _Color);
}
