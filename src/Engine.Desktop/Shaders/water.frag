// Dark paint under varnish: it shines along its edge, and has one hard highlight.
#include "light.glsl"
#include "pixel.glsl"

in vec4 seenAt;
in vec3 colour;
in vec3 around;
in vec3 inShadows;
out vec4 picture;

uniform sampler2D grain;
uniform vec3 eye;
uniform float time;

void main() {
    vec2 ripple = texture(grain, seenAt.xz * 0.074 + vec2(time * 0.004, 0.0)).rg - 0.5;
    vec3 n = normalize(vec3(ripple.x * 0.10, 1.0, ripple.y * 0.16)), toEye = normalize(eye - seenAt.xyz);
    float averted = pow(1.0 - max(0.0, dot(n, toEye)), 3.0), lantern = seenAt.w, lit = lanternReaching(inShadows);
    float highlight = pow(max(0.0, dot(n, normalize(toEye + toLight))), 220.0);
    picture = vec4(develop(colour * (around + lightColour * lantern * lit * 0.25)
        + vec3(0.10, 0.14, 0.18) * averted * lantern + lightColour * lit * highlight * 0.5 * lantern), 0.0);
}
