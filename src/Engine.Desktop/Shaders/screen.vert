// A rectangle of the picture: x, y, width and height in parts of it, from its lower left corner.
uniform vec4 part;
out vec2 uv;

void main() {
    vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID == 2 || gl_VertexID == 4 || gl_VertexID == 5);
    uv = part.xy + corner * part.zw;
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
