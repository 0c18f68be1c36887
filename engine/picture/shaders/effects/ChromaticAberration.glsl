// Effects/ChromaticAberration
// Red and blue drift apart towards the edges.
uniform float _Amount;

void main() {
    vec2 way = (uv - 0.5) * 0.02 * _Amount;
    vec4 texel = texture(_MainTex, uv);
    result = vec4(texture(_MainTex, uv + way).r, texel.g, texture(_MainTex, uv - way).b, texel.a);
}
