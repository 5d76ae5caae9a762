#include "light.glsl"

layout(location = 0) in vec3 position;
layout(location = 2) in vec2 part;
layout(location = 5) in vec4 paint;

uniform mat4 place;
uniform mat4 toPicture;

out vec4 seenAt;     // and what the lantern gives here
out vec3 colour;
out vec3 around;

void main() {
    vec3 at = (place * vec4(position, 1.0)).xyz;
    seenAt = vec4(at, lanternAt(at));
    colour = paint.rgb * paint.rgb;
    around = lightAround(vec3(0.0, 1.0, 0.0), seenAt.w) * paint.a + flame * warmthOf(part) + quellite * violetOf(part);
    gl_Position = toPicture * vec4(at, 1.0);
}
