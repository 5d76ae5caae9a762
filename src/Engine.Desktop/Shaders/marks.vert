layout(location = 0) in vec3 position;
layout(location = 5) in vec4 paint;
uniform mat4 toPicture;
uniform float strength;
out vec4 colour;

void main() {
    colour = vec4(paint.rgb, paint.a * strength);
    gl_Position = toPicture * vec4(position, 1.0);
}
