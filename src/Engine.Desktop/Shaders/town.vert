// Built places. All their light is worked out here, at the corners.
#include "light.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 directions;
layout(location = 2) in vec2 part;
layout(location = 4) in vec4 edges;
layout(location = 5) in vec4 paint;

uniform mat4 place;
uniform mat4 toPicture;
uniform float hue;    // how much of its paint's colour a surface keeps

out vec4 plain;       // without the lantern; its last part tells how much the surface glows
out vec4 lit;         // what the lantern adds; its last part tells how far the face is turned towards it
out vec4 toEdges;
out vec4 grainAt;     // where to look into the grain, how strong it is (wood above 0, else stone), and the rounded edge's turn to the lantern

#ifdef LIFTED
out vec3 there;
out float hidden;     // how deep inside a wall
out vec3 sawnPlain;   // of the same wall if it were sawn off here
out vec4 sawnLit;
#endif

float turnedToLight(vec3 n) { return max(0.0, (dot(n, toLight) + 0.10) / 1.10); }

void main() {
    vec3 at = (place * vec4(position, 1.0)).xyz, n = mat3(place) * normalOf(directions);
    int finish = finishOf(part);
    float warm = warmthOf(part), cold = violetOf(part);

    bool wood = finish >= 1 && finish <= WoodAlongZ;
    float along = finish == WoodAlongX ? position.x : finish == WoodAlongZ ? position.z : position.y;
    float across = position.x + position.y + position.z - along;
    grainAt.xy = wood ? vec2(across * 0.514, along * 0.126)
        : vec2(position.x + position.y * 0.63, position.z - position.y * 0.51) * 0.177;
    grainAt.z = wood ? 0.75 : finish == Stone ? -0.75 : finish == Plaster ? -0.55 : finish == Water ? 0.0 : -0.34;
    grainAt.w = turnedToLight(mat3(place) * roundedOf(directions));

    vec3 colour = paint.rgb * paint.rgb;
    if (finish != Quellite && finish != Fire) colour = mix(vec3(dot(colour, vec3(0.3, 0.59, 0.11))), colour, hue);
    float lantern = lanternAt(at);
    plain = vec4(colour * (lightAround(n, lantern) * paint.a + flame * warm + quellite * cold), 0.0);
    lit = vec4(colour * lightColour * lantern, turnedToLight(n));
    if (finish == Quellite) { plain = vec4(colour * vec3(1.32, 1.15, 2.01), 0.9); lit.rgb = vec3(0.0); }
    if (finish == Fire) { plain = vec4(colour * 2.2, 0.5); lit.rgb = vec3(0.0); }
    toEdges = edges;
#ifdef LIFTED
    const vec3 timber = vec3(0.15, 0.112, 0.08), up = vec3(0.0, 1.0, 0.0);
    there = at;
    hidden = 1.0 - paint.a;
    sawnPlain = timber * lightAround(up, lantern);
    sawnLit = vec4(timber * lightColour * lantern, turnedToLight(up));
#endif
    gl_Position = toPicture * vec4(at, 1.0);
}
