layout(location = 0) in vec3 position;
layout(location = 5) in vec4 paint;
uniform mat4 toPicture;
out vec4 colour;

void main() {
    colour = paint;
    gl_Position = toPicture * vec4(position, 1.0);
}
