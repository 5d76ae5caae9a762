// Rectangles of a picture, 0 to 1 from its lower left corner.
layout(location = 0) in vec2 place;
uniform float upright = 1.0; // -1 turns the picture over, as images lie in memory
uniform vec2 used = vec2(1.0);  // the share of the texture that holds the picture
out vec2 uv;                    // on the picture
out vec2 at;                    // on the texture

void main() {
    uv = place;
    at = place * used;
    gl_Position = vec4((place * 2.0 - 1.0) * vec2(1.0, upright), 0.0, 1.0);
}
