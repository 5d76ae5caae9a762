layout(location = 0) in vec3 position;
layout(location = 3) in vec2 corner;  // -1 to 1 across the speck
layout(location = 4) in vec2 look;    // softness, light
layout(location = 5) in vec4 paint;
uniform mat4 toPicture;
out vec2 at;
out vec2 kind;
out vec4 colour;

void main() {
    at = corner;
    kind = look;
    colour = paint;
    gl_Position = toPicture * vec4(position, 1.0);
}
