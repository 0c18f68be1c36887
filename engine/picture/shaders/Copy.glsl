// Copy
// A picture as it is.
void main() { result = texture(_MainTex, uv); }
