in vec4 colour;
out vec4 picture;

void main() { picture = vec4(colour.rgb * colour.a, colour.a); }
