// Silhouette
// The picture's shape in one colour.
uniform vec4 _Color;

void main() { result = Tinted(vec4(texture(_MainTex, uv).a * colour.a), _Color); }
