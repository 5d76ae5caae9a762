// Puts the town's two pictures together: the lantern counts where the shadow map lets it.
#include "pixel.glsl"

in vec2 uv;
out vec4 colour;
uniform sampler2D picture;
uniform sampler2D lit;
uniform sampler2D depth;
uniform mat4 toShadows; // from the picture to the shadow map

void main() {
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec4 a = texelFetch(picture, pixel, 0), b = texelFetch(lit, pixel, 0);
    float far = texelFetch(depth, pixel, 0).r;
    vec4 place = toShadows * vec4(uv * 2.0 - 1.0, far * 2.0 - 1.0, 1.0);
    vec3 at = place.xyz / place.w * 0.5 + 0.5;
    at.z -= 0.0004 + 0.0014 * (1.0 - b.a); // a face that light only grazes needs more room
    colour = vec4(develop(unpack(a.rgb) + unpack(b.rgb) * (far < 1.0 ? lanternReaching(at) : 0.0)), a.a);
}
