// DriftingFog
// A bank of fog over a sprite's whole area: _Size clouds wide, moved to the left by _OffsetX clouds.
uniform vec4 _Color;
uniform float _OffsetX;
uniform float _Size;

void main() {
    vec2 place = vec2(uv.x * _Size + _OffsetX, uv.y) * 6.283;
    float cloud = sin(place.x + 1.5 * sin(place.y * 1.3)) * 0.6 + sin(place.x * 0.37 + place.y * 2.1) * 0.4;
    float band = smoothstep(0.0, 0.5, uv.y) * smoothstep(0.0, 0.5, 1.0 - uv.y);
    result = Tinted(vec4(band * (0.6 + 0.4 * cloud)), colour * _Color);
}
