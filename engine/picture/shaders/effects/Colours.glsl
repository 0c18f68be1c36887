// Effects/Colours
// All effects that change each pixel by itself, in one pass. _LightTex is the small picture of Effects/Bloom.
// The picture is as large as the target, so that it is read as it is, without smoothing.
uniform float _Bloom;
uniform vec4 _Balance;
uniform vec4 _Filter; // with the exposure
uniform float _Contrast;
uniform float _Saturation;
uniform vec4 _EdgeColour;

void main() {
    vec4 texel = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0), soft = texture(_LightTex, uv);
    vec3 c = min(texel.rgb + soft.rgb * _Bloom, 1.0) * (_Balance.rgb * _Filter.rgb);
    c = (c - 0.5 * texel.a) * _Contrast + 0.5 * texel.a;
    c = clamp(mix(vec3(dot(c, vec3(0.2126, 0.7152, 0.0722))), c, _Saturation), 0.0, 1.0);
    result = vec4(c * mix(_EdgeColour.rgb, vec3(1.0), soft.a), texel.a);
}
