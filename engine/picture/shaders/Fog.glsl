// Fog
// Soft clouds; uv are units, the vertex colour thins them out.
uniform vec4 _Color;

float Smooth(vec2 place) {
    vec2 cell = floor(place), part = fract(place);
    part = part * part * (3.0 - 2.0 * part);
    return mix(mix(Scatter(cell), Scatter(cell + vec2(1.0, 0.0)), part.x),
               mix(Scatter(cell + vec2(0.0, 1.0)), Scatter(cell + vec2(1.0, 1.0)), part.x), part.y);
}

void main() {
    float cloud = 0.5 * Smooth(uv * 0.5) + 0.3 * Smooth(uv * 1.1 + 7.0) + 0.2 * Smooth(uv * 2.3 + 3.0);
    result = Tinted(vec4(smoothstep(0.25, 0.8, cloud)), colour * _Color);
}
