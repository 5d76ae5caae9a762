in vec2 at;
in vec2 kind;
in vec4 colour;
out vec4 picture;

void main() {
    float inside = max(0.0, 1.0 - dot(at, at));
    float cover = colour.a * mix(1.0, inside * inside, kind.x);
    picture = vec4(colour.rgb * cover, cover * (1.0 - kind.y));
}
