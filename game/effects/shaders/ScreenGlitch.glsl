// ScreenGlitch
// Torn lines over the whole picture, by _SpriteFade.
uniform vec4 _Color;
uniform float _SpriteFade;

float Noise(vec2 seed) { return fract(sin(dot(seed, vec2(12.9898, 78.233))) * 43758.5453); }

void main() {
    vec2 place = gl_FragCoord.xy / _TargetSize;
    float moment = floor(_Time * 12.0);
    float line = floor(place.y * 240.0);
    float torn = step(1.0 - 0.25 * _SpriteFade, Noise(vec2(line, moment)));
    float piece = step(0.5, Noise(vec2(floor(place.x * 8.0) + line, moment)));
    result = Tinted(vec4(torn * piece * 0.5 * _SpriteFade), _Color);
}
