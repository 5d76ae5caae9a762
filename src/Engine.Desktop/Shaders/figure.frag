#include "light.glsl"
#include "pixel.glsl"
#include "figure.glsl"

out vec4 picture;
uniform sampler2D grain;
in vec3 inShadows;

#ifdef FAR
in vec4 plain;
in vec4 lit;

void main() {
    vec2 streaks = texture(grain, vec2(plain.a, lit.a)).rg - 0.5;
    vec3 seen = plain.rgb + lit.rgb * lanternReaching(inShadows);
    picture = vec4(develop(seen * (1.0 + dot(streaks, vec2(0.5, 0.43)))), 0.0);
}
#else
in vec4 colour;
in vec4 around;
in vec4 toEdges;
in vec4 flatNormal;
in vec4 roundedNormal;
in vec4 seenAt;

void main() {
    float edge = clamp(1.0 - min(min(toEdges.x, toEdges.y), min(toEdges.z, toEdges.w)), 0.0, 1.0);
    vec2 streaks = texture(grain, vec2(flatNormal.w, roundedNormal.w)).rg - 0.5;
    vec3 paint = colour.rgb * (1.0 + dot(streaks, vec2(0.5, 0.43))) * (1.0 + edge * 0.55) + edge * 0.012;
    vec3 n = normalize(mix(flatNormal.xyz, roundedNormal.xyz, edge * 0.8)), plain, lit;
    light(paint, colour.a, around, n, seenAt.xyz, seenAt.w, plain, lit);
    picture = vec4(develop(plain + lit * lanternReaching(inShadows)), 0.0);
}
#endif
