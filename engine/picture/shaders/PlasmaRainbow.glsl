// PlasmaRainbow
// Rainbow clouds in the shape of a picture, as dense as _Alpha.
uniform vec4 _Color;
uniform float _Alpha;

void main() {
    vec4 plain = Tinted(Tinted(texture(_MainTex, uv), colour), _Color);
    float wave = sin(position.x * 3.0 + _Time) + sin(position.y * 4.0 - _Time * 1.3) +
                 sin((position.x + position.y) * 2.5 + _Time * 0.7);
    vec3 rainbow = 0.5 + 0.5 * cos(wave * 1.5 + vec3(0.0, 2.1, 4.2));
    result = vec4(rainbow, 1.0) * plain.a * _Alpha;
}
