// Effects/RadialBlur
// Amount is the part of the way to the middle that smears.
uniform float _Amount;

void main() {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 16; ++i) sum += texture(_MainTex, uv + (0.5 - uv) * _Amount * float(i) / 16.0);
    result = sum / 16.0;
}
