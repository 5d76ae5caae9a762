// Puts the town's two pictures together: the lantern counts where the shadow map lets it.
// LIVELY adds the ripples of water and the light of effects, which cost as much again.
#include "pixel.glsl"

in vec2 uv;
out vec4 colour;
uniform sampler2D picture;
uniform sampler2D lit;
uniform sampler2D depth;
uniform mat4 toShadows; // from the picture to the shadow map

#ifdef LIVELY
uniform sampler2D grain;
uniform mat4 toWorld;
uniform float flow;     // seconds; 0 is water that stands
uniform int gleaming;   // how many lights of effects there are
uniform vec4 gleams[4]; // where, and how far each reaches
uniform vec4 gleamColours[4];

const vec3 openSky = vec3(0.18, 0.24, 0.35); // what the town's first picture shows of white ground

// The light of effects on a surface, as a share of what it gets from the sky.
vec3 gleamsOn(vec3 place) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < gleaming; i++) {
        vec3 off = (place - gleams[i].xyz) / gleams[i].w;
        float left = max(0.0, 1.0 - dot(off, off));
        sum += gleamColours[i].rgb * left * left;
    }
    return sum / openSky;
}

// Two patterns that drift through each other: how high the water stands, from 0 to 1, and where crests catch the light.
vec2 ripples(vec2 at) {
    float a = texture(grain, at * vec2(0.037, 0.058) + vec2(0.035, 0.02) * flow).g;
    float b = texture(grain, at.yx * vec2(0.066, 0.043) + vec2(-0.02, 0.045) * flow).g;
    float high = 0.5 * (a + b);
    return vec2(high, smoothstep(0.06, 0.0, abs(a - b)) * smoothstep(0.36, 0.58, high));
}
#endif

void main() {
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec4 a = texelFetch(picture, pixel, 0), b = texelFetch(lit, pixel, 0);
    float far = texelFetch(depth, pixel, 0).r;
    vec4 seen = vec4(uv * 2.0 - 1.0, far * 2.0 - 1.0, 1.0), place = toShadows * seen;
    vec3 at = place.xyz / place.w * 0.5 + 0.5;
    at.z -= 0.0004 + 0.0014 * (1.0 - b.a); // a face that light only grazes needs more room
    vec3 plain = unpack(a.rgb), lantern = unpack(b.rgb) * (far < 1.0 ? lanternReaching(at) : 0.0);
#ifdef LIVELY
    vec4 there = toWorld * seen;
    if (gleaming > 0) plain *= 1.0 + gleamsOn(there.xyz / there.w);
    if (a.a > 0.004 && a.a < 0.02) { // water, as it signs itself
        vec2 wave = ripples(there.xz / there.w);
        plain *= 0.55 + 0.9 * wave.x + 1.6 * wave.y;
        lantern *= 0.4 + 1.2 * wave.x + 7.0 * wave.y;
        a.a = 0.0;
    }
#endif
    colour = vec4(develop(plain + lantern), a.a);
}
