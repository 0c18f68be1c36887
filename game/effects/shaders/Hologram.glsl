// Hologram
// A picture of light. It runs sideways at _HScrollSpeed, _Repeat times along its length, and shines through
// the pattern _AlphaTexture, which runs upwards at _ScrollSpeed. In the interface its clock is the real one.
uniform vec4 _Color;
uniform sampler2D _AlphaTexture;
uniform float _ScrollSpeed;
uniform float _HScrollSpeed;
uniform float _Scale;
uniform float _Repeat;
uniform float _GlowIntensity;
uniform float _realtimeSinceStartup;

void main() {
    float time = _realtimeSinceStartup > 0.0 ? _realtimeSinceStartup : _Time;
    vec2 place = vec2(fract(uv.x * _Repeat + time * _HScrollSpeed * 0.1), uv.y);
    vec2 inPattern = fract(uv * _Scale * 8.0 - vec2(0.0, time * _ScrollSpeed));
    float flicker = 0.92 + 0.08 * sin(time * 31.0 + uv.y * 9.0);
    float light = textureLod(_MainTex, place, 0.0).a * textureLod(_AlphaTexture, inPattern, 0.0).a * flicker;
    result = Tinted(vec4(light * _GlowIntensity), colour * _Color);
    result.a *= 0.5;
}
