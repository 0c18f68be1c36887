// RisingDissolve
// A picture that is there only below the height _StartY of the world, with a bright and ragged edge.
uniform float _StartY;

void main() {
    vec4 texel = Tinted(texture(_MainTex, uv), colour);
    float below = _StartY - position.y - Scatter(floor(position.xy * vec2(14.0, 22.0))) * 0.35;
    vec3 edge = vec3(0.6, 1.0, 1.0) * texel.a;
    result = vec4(mix(edge, texel.rgb, smoothstep(0.0, 0.3, below)), texel.a) * step(0.0, below);
}
