// A playing piece: rigid parts, each carried by its bone.
// FAR works out the light here; SHAPE wants nothing but the shape, and RIM a slightly larger one in a layer of its own.
#ifdef RIM
#define SHAPE
#endif
#include "light.glsl"
#include "figure.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 directions;
layout(location = 2) in vec2 part;       // bone, finish
layout(location = 4) in vec4 edges;
layout(location = 5) in vec4 paint;

uniform mat4 toPicture;
uniform vec4 bones[63];
uniform mat4 toShadows;
uniform vec4 colours[5]; // of the side and of the warband, for parts that leave their colour open
uniform float greyness;
uniform float shade;
#ifdef RIM
uniform float width;
uniform float layer;     // as deep all over, so that it is seen round the whole figure only, not round each limb
#endif

#if defined FAR
out vec4 plain;
out vec4 lit;
out vec3 inShadows;
#elif !defined SHAPE
out vec4 colour;
out vec4 around;
out vec4 toEdges;
out vec4 flatNormal;     // and where to look into the grain
out vec4 roundedNormal;
out vec4 seenAt;
out vec3 inShadows;
#endif

void main() {
    int bone = int(part.x + 0.5) * 3;
    vec4 x = bones[bone], y = bones[bone + 1], z = bones[bone + 2], from = vec4(position, 1.0);
    vec3 at = vec3(dot(x, from), dot(y, from), dot(z, from));
#ifdef RIM
    at += transpose(mat3(x.xyz, y.xyz, z.xyz)) * roundedOf(directions) * width;
#endif
    gl_Position = toPicture * vec4(at, 1.0);
#ifdef RIM
    gl_Position.z = layer * gl_Position.w;
#endif

#ifndef SHAPE
    mat3 turn = transpose(mat3(x.xyz, y.xyz, z.xyz));
    vec3 n = turn * normalOf(directions);
    int finish = int(part.y + 0.5);
    float gloss = finish == Steel ? 1.0 : finish == Varnish ? 0.16 : 0.03;

    vec3 carved = position * 1.486; // streaks run down each part
    vec2 grainAt = vec2((carved.x + carved.z) * 0.55 + carved.y * 0.03, carved.y * 0.16 + carved.z * 0.05);

    vec3 colouring = finish >= TeamColour ? paint.rgb * colours[finish - TeamColour].rgb : paint.rgb;
    float height = clamp((at.y - bones[1].w) / 2.975, 0.0, 1.0), lantern = lanternAt(at), openness = paint.a;
    vec3 a = colouring * colouring * mix(0.72, 1.06, sqrt(height));
    a = mix(a, 0.5 * mix(a, dot(a, vec3(0.3, 0.59, 0.11)) * vec3(0.8, 0.95, 1.2), 0.5), greyness); // as in the shade
    vec4 soft = vec4(lightAround(n, lantern) * openness * mix(0.75, 1.15, height), lantern) * (1.0 - shade);
    if (finish == Quellite || finish == Fire) soft.rgb = vec3(2.0);
    inShadows = (toShadows * vec4(at + n * 0.0525, 1.0)).xyz * 0.5 + 0.5 - vec3(0.0, 0.0, 0.0006);
#ifdef FAR
    light(a * 1.06, openness, soft, normalize(n), at, gloss, plain.rgb, lit.rgb);
    plain.a = grainAt.x;
    lit.a = grainAt.y;
#else
    colour = vec4(a, openness);
    around = soft;
    toEdges = edges;
    flatNormal = vec4(n, grainAt.x);
    roundedNormal = vec4(turn * roundedOf(directions), grainAt.y);
    seenAt = vec4(at, gloss);
#endif
#endif
}
