// ScreenGlitch
// Torn lines over the whole picture, by _SpriteFade.
uniform vec4 _Color;
uniform float _SpriteFade;

void main() {
    vec2 place = gl_FragCoord.xy / _TargetSize;
    float moment = floor(_Time * 12.0);
    float line = floor(place.y * 240.0);
    float torn = step(1.0 - 0.25 * _SpriteFade, Scatter(vec2(line, moment)));
    float piece = step(0.5, Scatter(vec2(floor(place.x * 8.0) + line, moment)));
    result = Tinted(vec4(torn * piece * 0.5 * _SpriteFade), _Color);
}
