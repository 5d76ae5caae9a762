// The last touches: smooth edges, unsharp top and bottom, glow, darker corners, cool shadows and warm lights.
in vec2 uv;
in vec2 at;
out vec4 colour;

uniform sampler2D picture;
uniform sampler2D soft;
uniform sampler2D glow;
uniform vec2 last;
uniform vec2 pixel;      // the size of one of the picture's pixels
uniform vec2 focus;      // how unsharp the picture gets, and at what height it is sharp

const vec3 brightness = vec3(0.3, 0.59, 0.11);

#ifdef SMOOTH
// Blurs along an edge where there is one, as seen from the four corners around.
vec3 look(vec2 at) {
    ivec2 i = ivec2(at / pixel);
    float a = dot(texelFetch(picture, i + ivec2(-1, -1), 0).rgb, brightness), b = dot(texelFetch(picture, i + ivec2(1, -1), 0).rgb, brightness);
    float c = dot(texelFetch(picture, i + ivec2(-1, 1), 0).rgb, brightness), d = dot(texelFetch(picture, i + ivec2(1, 1), 0).rgb, brightness);
    vec2 way = vec2(c + d - a - b, a + c - b - d);
    way = clamp(way / (min(abs(way.x), abs(way.y)) + max((a + b + c + d) * 0.03, 0.008)), -3.0, 3.0) * pixel * 0.25;
    return 0.5 * (texture(picture, at - way).rgb + texture(picture, at + way).rgb);
}
#else
vec3 look(vec2 at) { return texture(picture, at).rgb; }
#endif

void main() {
    vec3 c = look(min(at, last));
    float unsharp = smoothstep(0.22, 0.52, abs(uv.y - focus.y)) * focus.x;
    if (unsharp > 0.0) c = mix(c, texture(soft, at).rgb, unsharp);
    c = 1.0 - (1.0 - c) * (1.0 - min(texture(glow, at).rgb * 1.1, 1.0));
    vec2 off = (uv - 0.5) * vec2(1.0, 0.9);
    c *= 1.0 - dot(off, off) * 0.85;
    vec3 tinted = c * mix(vec3(0.93, 0.98, 1.10), vec3(1.05, 1.0, 0.93), smoothstep(0.1, 0.7, dot(c, brightness)));
    colour = vec4(mix(c, tinted, 0.8), 1.0);
}
