// The stand-in for a shader that can't be compiled.
out vec4 colour;

void main() { colour = vec4(0.45, 0.42, 0.40, 1.0); }
