in vec2 at;
in vec2 kind;
in vec4 colour;
out vec4 picture;

void main() {
    // A shard is square, all else is round: the softer, the wider its fading rim.
    float inside = kind.x > 0.0 ? clamp((1.0 - dot(at, at)) / kind.x, 0.0, 1.0) : 1.0;
    float cover = colour.a * inside * inside;
    picture = vec4(colour.rgb * cover, cover * (1.0 - kind.y));
}
