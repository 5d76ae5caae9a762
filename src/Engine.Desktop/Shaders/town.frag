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
uniform vec3 beamsLow;
uniform vec3 beamsHigh;

// They lie between the cells on which one walks.
bool isBeam() {
    vec2 aside = abs(there.xz - 2.0 * round(0.5 * there.xz));
    return min(aside.x, aside.y) < 0.1 && all(greaterThan(there, beamsLow)) && all(lessThan(there, beamsHigh));
}
#endif

void main() {
#ifdef LIFTED
    if (there.y > liftedAbove && !isBeam()) discard;
    if (gl_FrontFacing || hidden > 0.82) { // ours run clockwise: one looks into a wall, where it was sawn off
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
