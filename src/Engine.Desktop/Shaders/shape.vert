// Only the shape of a built place, for the shadow map.
layout(location = 0) in vec3 position;
uniform mat4 place;
uniform mat4 toPicture;

void main() { gl_Position = toPicture * (place * vec4(position, 1.0)); }
