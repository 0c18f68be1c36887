// Hidden/Custom/FX_Drunk
// _Value: how far the two pictures part, in thousandths of the height.
uniform float _TimeX, _Value, _Speed, _Wavy, _Distortion, _DistortionWave, _Fade;
uniform float _Colored, _ColoredChange, _ColoredRed, _ColoredGreen, _ColoredBlue;
uniform vec4 _ScreenResolution;

void main() {
    float time = _TimeX * _Speed;
    vec2 place = uv - 0.5;
    place *= 1.0 - _Wavy * 0.03 * (1.0 + sin(time)) - _Distortion * 0.4 * dot(place, place);
    place += 0.5 + _DistortionWave * 0.02 * sin(uv.yx * 14.0 + time * 2.0);
    vec2 apart = vec2(cos(time) * _ScreenResolution.y / _ScreenResolution.x, sin(time * 1.3)) * _Value * 0.002;
    vec3 seen = (texture(_MainTex, place + apart).rgb + texture(_MainTex, place - apart).rgb) * 0.5;
    seen = mix(vec3(Luma(seen)), seen, _Colored);
    seen = mix(seen, seen.gbr, _ColoredChange) + vec3(_ColoredRed, _ColoredGreen, _ColoredBlue);
    result = mix(texture(_MainTex, uv), vec4(seen, 1.0), _Fade);
}
