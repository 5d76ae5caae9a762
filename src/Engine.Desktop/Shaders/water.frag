// Dark paint under varnish, without its ripples: it shines a little where the eye only grazes it, and towards the lantern.
#include "light.glsl"
#include "pixel.glsl"

in vec4 seenAt;
in vec3 colour;
in vec3 around;

layout(location = 0) out vec4 plainOut;
layout(location = 1) out vec4 litOut;

uniform vec3 eye;

const float signature = 0.012; // by which the last pass knows water; far too little to glow

void main() {
    vec3 toEye = normalize(eye - seenAt.xyz);
    float averted = pow(1.0 - toEye.y, 3.0), towardsLantern = pow(max(0.0, normalize(toEye + toLight).y), 24.0);
    plainOut = vec4(pack(colour * around + vec3(0.10, 0.14, 0.18) * averted * seenAt.w), signature);
    litOut = vec4(pack(lightColour * (colour * 0.25 + 0.018 * towardsLantern) * seenAt.w), 1.0);
}
