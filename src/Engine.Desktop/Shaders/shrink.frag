// Half the size: each look lies between four pixels and takes in all of them.
in vec2 uv;
layout(location = 0) out vec4 plainOut;
layout(location = 1) out vec4 litOut;

uniform sampler2D picture;
uniform sampler2D lit;
uniform vec4 area; // where in the target the whole of it belongs

void main() {
    vec2 at = (uv - area.xy) / area.zw;
    plainOut = texture(picture, at);
    litOut = texture(lit, at);
}
