// Effects/Blur
// Amount is the radius in pixels of a picture 1080 high.
uniform float _Amount;

void main() {
    vec4 sum = texture(_MainTex, uv);
    for (int i = 0; i < 31; ++i) {
        float angle = float(i) * 2.39996, radius = _Amount * sqrt((float(i) + 0.5) / 31.0) * _TargetSize.y / 1080.0;
        sum += texture(_MainTex, uv + vec2(cos(angle), sin(angle)) * radius / _TargetSize);
    }
    result = sum / 32.0;
}
