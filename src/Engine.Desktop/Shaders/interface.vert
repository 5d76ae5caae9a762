// One rectangle of the interface; its six corners are counted here. Quad says what each part means.
layout(location = 0) in vec4 place;
layout(location = 1) in vec4 clip;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 first;
layout(location = 4) in vec4 second;
layout(location = 5) in vec4 more;

uniform vec2 window;
uniform float scale;

out vec2 pixel;     // in the window, from the upper left
out vec2 point;     // units from the middle
flat out vec2 size; // half of width and height, in units
flat out vec4 cut, colour, a, b;
flat out int kind;
flat out float grain;

void main() {
    vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID == 2 || gl_VertexID == 4 || gl_VertexID == 5);
    vec2 way = (corner * 2.0 - 1.0) * (place.zw + more.y);
    float s = sin(more.x), c = cos(more.x);
    pixel = place.xy + vec2(way.x * c - way.y * s, way.x * s + way.y * c);
    point = way / scale;
    size = place.zw / scale;
    cut = clip;
    colour = tint;
    a = first;
    b = second;
    kind = int(more.z);
    grain = more.w;
    gl_Position = vec4(pixel / window * vec2(2.0, -2.0) + vec2(-1.0, 1.0), 0.0, 1.0);
}
