// Rectangles of a picture, 0 to 1 from its lower left corner.
layout(location = 0) in vec2 place;
uniform float upright = 1.0; // -1 turns the picture over, as images lie in memory
out vec2 uv;

void main() {
    uv = place;
    gl_Position = vec4((place * 2.0 - 1.0) * vec2(1.0, upright), 0.0, 1.0);
}
