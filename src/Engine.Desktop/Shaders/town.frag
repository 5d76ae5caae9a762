// The town as two pictures: without the lantern, and what the lantern adds where no shadow falls.
#include "pixel.glsl"

in vec4 plain;
in vec4 lit;
in vec4 toEdges;
in vec4 grainAt;

layout(location = 0) out vec4 plainOut;
layout(location = 1) out vec4 litOut;

uniform sampler2D grain;
#ifdef LIFTED
in vec3 there;
in float hidden;
in vec3 sawnPlain;
in vec4 sawnLit;
uniform float liftedAbove;
uniform vec3 eye;
uniform int opened;         // how many openings there are; without any, all above is lifted off
uniform vec4 openings[16];  // places that have to be seen, and how far round each

// Each board is sawn off a little farther out or in than the next.
bool isLifted() {
    if (there.y < liftedAbove) return false;
    float ragged = 0.5 * fract(sin(floor(grainAt.x * 4.0) * 12.9898) * 43758.5453);
    for (int i = 0; i < opened; i++) {
        vec3 off = there - openings[i].xyz, way = normalize(eye - openings[i].xyz);
        if (dot(off, way) > 0.0 && length(cross(off, way)) < openings[i].w - ragged) return true;
    }
    return opened == 0;
}
#endif

void main() {
#ifdef LIFTED
    if (isLifted()) discard;
    if (gl_FrontFacing || opened == 0 && hidden > 0.82) { // ours run clockwise: one looks into a wall, where it was sawn off
        plainOut = vec4(pack(sawnPlain), 0.0);
        litOut = vec4(pack(sawnLit.rgb), sawnLit.a);
        return;
    }
#endif
    float edge = clamp(1.0 - min(min(toEdges.x, toEdges.y), min(toEdges.z, toEdges.w)), 0.0, 1.0);
    vec2 streaks = texture(grain, grainAt.xy).rg - 0.5;
    float tone = 1.0 + (grainAt.z > 0.0 ? streaks.r : streaks.g) * abs(grainAt.z);

    vec3 a = plain.rgb * tone;
    if (plain.a > 0.8) a += vec3(0.30, 0.24, 0.42) * edge; // quellite's edges shine
    else if (plain.a < 0.2) a *= (1.0 + 0.35 * edge) * (1.0 + 0.45 * edge);
    vec3 b = lit.rgb * (tone * mix(lit.a, grainAt.w, edge) * (1.0 + 0.45 * edge));
    plainOut = vec4(pack(a), plain.a);
    litOut = vec4(pack(b), lit.a);
}
