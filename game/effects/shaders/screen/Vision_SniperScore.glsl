// Hidden/Custom/Vision_SniperScore
// _Value: the scope's radius; _Value2: the softness of its rim; _Cible: how dark the cross hairs are.
uniform float _TimeX, _Fade, _Value, _Value2, _Cible, _Distortion, _ExtraColor, _ExtraLight, _PosX, _PosY;
uniform vec4 _Tint, _ScreenResolution;

void main() {
    vec2 middle = 0.5 + vec2(_PosX, _PosY) * 0.5 + sin(_TimeX * vec2(0.7, 1.1)) * 0.003;
    vec2 place = (uv - middle) / vec2(_ScreenResolution.z, 1.0);
    float radius = length(place) / max(_Value, 0.001);
    vec3 seen = texture(_MainTex, middle + (uv - middle) * (1.0 - _Distortion * 0.5 * (1.0 - radius * radius))).rgb;
    seen = seen * (1.0 + 0.5 * _ExtraLight) + _Tint.rgb * _Tint.a * _ExtraColor;
    seen *= 1.0 - _Cible * step(min(abs(place.x), abs(place.y)), 0.002);
    seen *= 1.0 - smoothstep(_Value - _Value2, _Value, length(place));
    result = mix(texture(_MainTex, uv), vec4(seen, 1.0), _Fade);
}
