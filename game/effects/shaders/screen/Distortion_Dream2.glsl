// Hidden/Custom/Distortion_Dream2
uniform float _TimeX, _Distortion, _Speed;

void main() {
    float time = _TimeX * _Speed * 0.3;
    vec2 swim = sin(uv.yx * vec2(11.0, 17.0) + time) * _Distortion * 0.001;
    result = vec4(0.0);
    for (int i = 0; i < 6; ++i) {
        float angle = float(i) * 1.047 + time;
        result += texture(_MainTex, uv + swim + vec2(cos(angle), sin(angle)) * _Distortion * 0.0005) / 6.0;
    }
}
