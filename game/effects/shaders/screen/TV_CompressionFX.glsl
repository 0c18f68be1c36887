// Hidden/Custom/TV_CompressionFX
uniform float _TimeX, _Parasite;

void main() {
    vec2 blocks = _TargetSize / _TargetSize.y * 45.0;
    vec2 block = floor(uv * blocks);
    float lost = step(1.0 - 0.2 * abs(_Parasite), Scatter(floor(block / vec2(6.0, 2.0)) + floor(_TimeX * 8.0)));
    result = texture(_MainTex, mix(uv, (block + 0.5) / blocks, lost));
    result.rgb = mix(result.rgb, round(result.rgb * 8.0) / 8.0, lost);
}
