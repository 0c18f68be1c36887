// ScreenGlitch
// Torn lines over the whole picture, by _SpriteFade. Each ends elsewhere.
uniform vec4 _Color;
uniform float _SpriteFade;

void main() {
    vec2 place = gl_FragCoord.xy / _TargetSize;
    float moment = floor(_Time * 12.0);
    float line = floor(place.y * 240.0);
    float torn = step(1.0 - 0.25 * _SpriteFade, Scatter(vec2(line, moment)));
    float part = floor((place.x + Scatter(vec2(moment, line))) * 8.0);
    float piece = step(0.5, Scatter(vec2(part + line * 16.0, moment)));
    result = Tinted(vec4(torn * piece * 0.5 * _SpriteFade), _Color);
}
