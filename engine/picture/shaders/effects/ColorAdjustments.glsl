// Effects/ColorAdjustments
// Exposure, contrast, saturation and a filter.
uniform float _Exposure;
uniform float _Contrast;
uniform float _Saturation;
uniform vec4 _Color;

void main() {
    vec4 texel = texture(_MainTex, uv);
    vec3 c = texel.rgb * _Exposure * _Color.rgb;
    c = (c - 0.5 * texel.a) * _Contrast + 0.5 * texel.a;
    c = mix(vec3(dot(c, vec3(0.2126, 0.7152, 0.0722))), c, _Saturation);
    result = vec4(max(c, 0.0), texel.a);
}
