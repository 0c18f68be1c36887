// Effects/LensDistortion
// Bends the picture outwards (above 0) or inwards.
uniform float _Amount;

void main() {
    vec2 way = uv - 0.5;
    float bend = _Amount / 100.0;
    vec2 place = 0.5 + way * (1.0 + bend * dot(way, way) * 2.0) / (1.0 + max(bend, 0.0));
    result = texture(_MainTex, place);
}
