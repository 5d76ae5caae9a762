// Dark paint under varnish: it shines where the eye only grazes it, and has one hard highlight.
#include "light.glsl"
#include "pixel.glsl"

in vec4 seenAt;
in vec3 colour;
in vec3 around;

layout(location = 0) out vec4 plainOut;
layout(location = 1) out vec4 litOut;

uniform sampler2D grain;
uniform vec3 eye;

void main() {
    vec2 ripple = texture(grain, seenAt.xz * 0.074).rg - 0.5;
    vec3 n = normalize(vec3(ripple.x * 0.10, 1.0, ripple.y * 0.16)), toEye = normalize(eye - seenAt.xyz);
    float averted = pow(1.0 - max(0.0, dot(n, toEye)), 3.0), highlight = pow(max(0.0, dot(n, normalize(toEye + toLight))), 220.0);
    plainOut = vec4(pack(colour * around + vec3(0.10, 0.14, 0.18) * averted * seenAt.w), 0.0);
    litOut = vec4(pack(lightColour * (colour * 0.25 + highlight * 0.5) * seenAt.w), 1.0);
}
