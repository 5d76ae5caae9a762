// Half of a soft lens: the mean of some pixels along one line. GLOW takes only what shines by itself.
in vec2 at;
out vec4 colour;
uniform sampler2D picture;
uniform vec2 stride;
uniform vec2 last;

#ifdef GLOW
#include "pixel.glsl"
vec4 look(float steps) {
    vec4 c = texture(picture, min(at + stride * steps, last));
    return vec4(develop(unpack(c.rgb)) * c.a, c.a);
}
#else
vec4 look(float steps) { return texture(picture, min(at + stride * steps, last)); }
#endif

void main() {
    // Each look between two pixels takes in both.
    colour = look(0.0) * 0.2270270 + (look(1.3846) + look(-1.3846)) * 0.3162162 + (look(3.2308) + look(-3.2308)) * 0.0702703;
}
