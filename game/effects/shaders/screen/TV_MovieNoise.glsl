// Hidden/Custom/TV_MovieNoise
uniform float _TimeX, _Fade;

void main() {
    float frame = floor(_TimeX * 18.0);
    float grain = Scatter(floor(gl_FragCoord.xy / 2.0) + Scatter(vec2(frame)) * 100.0) - 0.5;
    float scratch = step(0.997, Scatter(vec2(floor(uv.x * 600.0), frame)));
    result = texture(_MainTex, uv);
    result.rgb += (grain * 0.4 + scratch * 0.5) * sqrt(_Fade);
}
