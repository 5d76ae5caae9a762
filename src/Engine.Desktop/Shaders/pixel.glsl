// What every pixel of the scene needs: the shadow it lies in, and its way to the screen.

uniform sampler2D shadows;

// How much of the lantern reaches a place of the shadow map, from 3 by 3 texels; outside the map all is lit.
float lanternReaching(vec3 place) {
    vec2 size = vec2(textureSize(shadows, 0)), at = place.xy * size, corner = floor(at), part = at - corner;
    ivec2 i = ivec2(corner) - 1;
    vec3 depth = vec3(place.z), across = vec3(1.0 - part.x, 1.0, part.x);
    vec3 low = vec3(texelFetch(shadows, i, 0).r, texelFetch(shadows, i + ivec2(1, 0), 0).r, texelFetch(shadows, i + ivec2(2, 0), 0).r);
    vec3 middle = vec3(texelFetch(shadows, i + ivec2(0, 1), 0).r, texelFetch(shadows, i + ivec2(1, 1), 0).r, texelFetch(shadows, i + ivec2(2, 1), 0).r);
    vec3 high = vec3(texelFetch(shadows, i + ivec2(0, 2), 0).r, texelFetch(shadows, i + ivec2(1, 2), 0).r, texelFetch(shadows, i + ivec2(2, 2), 0).r);
    float lit = (dot(step(depth, low), across) * (1.0 - part.y) + dot(step(depth, middle), across) + dot(step(depth, high), across) * part.y) * 0.25;
    vec2 inside = step(abs(place.xy - 0.5), vec2(0.497));
    return mix(1.0, lit, inside.x * inside.y);
}

// Film: soft in the lights, deep in the shadows, and a grain too fine to see that hides the steps of 8 bits.
vec3 develop(vec3 light) {
    vec3 x = max(vec3(0.0), light - 0.004);
    x = (x * (6.2 * x + 0.5)) / (x * (6.2 * x + 1.7) + 0.06);
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    return x + (grain - 0.5) / 255.0;
}

// Light in 8 bits: exact where it is dark, and never too bright.
vec3 pack(vec3 light) { return sqrt(light / (light + 1.0)); }
vec3 unpack(vec3 from) { vec3 x = from * from; return x / (1.002 - x); }
