// Hidden/Custom/RippleEffect
// A drop is its place, in heights of the screen, and its age. GradTex holds one wave, from its front backwards.
uniform sampler2D _GradTex;
uniform vec4 _Drop1, _Drop2, _Drop3;
uniform vec4 _Params1; // aspect, 1, 1 / speed
uniform vec4 _Params2; // 1, 1 / aspect, refraction, reflection
uniform vec4 _Reflection;
uniform float _Range;

float Wave(vec2 place, vec4 drop) {
    float away = length(place - drop.xy);
    float height = texture(_GradTex, vec2(drop.z - away * _Params1.z, 0.5)).r * 2.0 - 1.0;
    return _Range < 0.0 ? height : height * (1.0 - smoothstep(0.7 * _Range, _Range + 0.0001, away));
}

float Height(vec2 place) { return (Wave(place, _Drop1) + Wave(place, _Drop2) + Wave(place, _Drop3)) / 3.0; }

void main() {
    vec2 place = uv * _Params1.xy;
    vec2 slope = vec2(Height(place + vec2(0.01, 0.0)), Height(place + vec2(0.0, 0.01))) - Height(place);
    vec4 seen = texture(_MainTex, uv + slope * _Params2.xy * 0.1 * _Params2.z);
    result = mix(seen, _Reflection, min(dot(slope, slope) * 3.0, 1.0) * _Params2.w);
}
