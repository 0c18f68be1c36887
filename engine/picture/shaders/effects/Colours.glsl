// Effects/Colours
// All effects that change each pixel by itself, in one pass. _LightTex is the glow of Effects/Bloom.
uniform float _Bloom;
uniform vec4 _Balance;
uniform vec4 _Filter; // with the exposure
uniform float _Contrast;
uniform float _Saturation;
uniform vec4 _EdgeColour;
uniform vec4 _Center;
uniform float _Vignette;
uniform float _Smoothness;
uniform float _Lift;

void main() {
    vec4 texel = texture(_MainTex, uv);
    vec3 c = min(texel.rgb + texture(_LightTex, uv).rgb * _Bloom, 1.0) * _Balance.rgb * _Filter.rgb;
    c = (c - 0.5 * texel.a) * _Contrast + 0.5 * texel.a;
    c = clamp(mix(vec3(dot(c, vec3(0.2126, 0.7152, 0.0722))), c, _Saturation), 0.0, 1.0);

    vec2 way = abs(uv - _Center.xy) * _Vignette * 3.0;
    float inside = pow(clamp(1.0 - dot(way, way), 0.0, 1.0), max(_Smoothness, 0.01) * 5.0);
    c *= mix(_EdgeColour.rgb, vec3(1.0), inside);
    result = vec4(_Lift == 0.0 ? c : pow(c, vec3(exp2(-_Lift))), texel.a);
}
