// Every surface of the interface. What the numbers in a and b mean for each kind is told in SurfaceStyle.
// All lengths are units, all edges signed distances: negative inside.
// PLAIN are those that are quickly drawn: without a graphics card each pixel pays for every kind that the shader knows.
in vec2 pixel, point;
flat in vec2 size;
flat in vec4 cut, colour, a, b;
flat in int kind;
flat in float grain;
out vec4 result;

uniform sampler2D picture; // fibres, blotches, oak, noise
uniform float scale;

const int PARCHMENT = 0, OAK = 1, DISC = 2, RING = 3, BAR = 4, POOL = 5, FLAT = 6, SHADE = 7, EMBLEM = 8, KEYCAP = 9;

vec4 tile; // the grain at this point, at its own size

vec4 sampled(vec2 length) { return texture(picture, (point + grain * vec2(1.0, 0.618)) / length); }

float box(vec2 at, vec2 half_, float radius) {
    radius = min(radius, min(half_.x, half_.y));
    vec2 beyond = abs(at) - half_ + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

// A rectangle whose corners are cut out by quarter circles.
float scooped(vec2 half_, float radius) { return max(box(point, half_, 0.0), radius - length(abs(point) - half_)); }

float inside(float distance_) { return clamp(0.5 - distance_ * scale, 0.0, 1.0); }

float along(float distance_, float width) {
    return clamp(0.5 + (width * 0.5 - abs(distance_)) * scale, 0.0, 1.0) * min(1.0, width * scale);
}

float near(float distance_, float reach) { return clamp(1.0 + distance_ / reach, 0.0, 1.0); }

void lay(vec3 paint, float cover) { result = result * (1.0 - cover) + vec4(paint, 1.0) * cover; }

void layShadow(float distance_, float depth) {
    if (depth > 0.0) lay(vec3(0.03, 0.015, 0.01), 0.62 * pow(clamp(1.0 - distance_ / (1.6 * depth), 0.0, 1.0), 2.0));
}

// Bright where it faces up or left, dark below.
vec3 brass(vec2 towards) {
    float light = clamp(0.5 - dot(towards, vec2(0.225, 0.45)), 0.0, 1.0);
    vec3 paint = mix(vec3(0.40, 0.29, 0.12), vec3(0.79, 0.63, 0.31), smoothstep(0.0, 0.6, light));
    return mix(paint, vec3(0.96, 0.86, 0.58), smoothstep(0.62, 1.0, light)) * (0.9 + 0.2 * tile.r);
}

// Which way the nearest edge faces.
vec2 facing() {
    vec2 beyond = abs(point) - size;
    return beyond.x > beyond.y ? vec2(sign(point.x), 0.0) : vec2(0.0, sign(point.y));
}

vec3 paper() {
    float blotch = 0.6 * sampled(vec2(830.0)).g + 0.4 * tile.g;
    vec3 paint = mix(vec3(0.922, 0.858, 0.730), vec3(0.838, 0.750, 0.598), smoothstep(0.30, 0.90, blotch));
    return paint * (1.0 + (tile.r - 0.5) * 0.10 + (tile.a - 0.5) * 0.012);
}

vec3 wood() {
    vec3 paint = mix(vec3(0.092, 0.063, 0.046), vec3(0.226, 0.155, 0.104), sampled(vec2(620.0, 300.0)).b * 0.85 + tile.g * 0.15);
    return paint * (0.82 + 0.36 * tile.g);
}

void parchment() {
    float radius = a.x, rough = a.y, burnt = a.z, depth = a.w, inset = b.x, ink = b.y, darker = b.z;
    float torn = (sampled(vec2(190.0)).g - 0.5) * 2.2 + (sampled(vec2(60.0)).r - 0.5) * 1.2;
    float edge = box(point, size, radius) + torn * rough;
    layShadow(box(point - vec2(0.0, 0.45 * depth), size, radius + 2.0), depth);

    vec3 paint = mix(paper(), vec3(0.60, 0.45, 0.28), burnt * pow(near(edge, 26.0), 2.2) * (0.65 + 0.7 * tile.g));
    paint = mix(paint, vec3(0.40, 0.28, 0.17), 0.75 * near(edge, 1.6));
    paint += 0.10 * near(edge, 2.2) * max(0.0, -facing().y);
    paint *= 1.0 - darker;
    paint = mix(paint, vec3(0.25, 0.18, 0.13), along(scooped(size - inset, 7.0), 1.0) * ink);
    lay(paint * colour.rgb, inside(edge));
}

void oak() {
    float radius = a.x, shine = a.y, light = a.z, depth = a.w, inset = b.x, scoop = b.y, nail = b.z, pressed = b.w;
    float edge = box(point, size, radius), above = 1.0 - 2.0 * pressed;
    vec2 outward = facing();
    layShadow(box(point - vec2(0.0, 0.4 * depth), size, radius + 2.0), 1.06 * depth);

    vec3 paint = wood() * light * colour.rgb;
    paint *= 1.0 - 0.14 * point.y / size.y * above;
    float rim = near(edge, 1.5);
    paint += rim * vec3(0.16, 0.12, 0.085) * max(0.0, -outward.y * above) * light;
    paint *= 1.0 - 0.55 * rim * max(0.0, outward.y * above);
    paint *= 1.0 - 0.45 * pressed * near(edge, 9.0);

    vec2 corner = size - inset;
    float line = scooped(corner, scoop);
    bool atScoop = length(abs(point) - corner) < scoop + 1.5;
    vec2 towards = atScoop ? -sign(point) * normalize(abs(abs(point) - corner) + 1e-3) : outward;
    paint = mix(paint, paint * 0.35, along(line - 1.1, 1.2) * shine * 0.8);
    paint = mix(paint, brass(towards), along(line, 1.25) * shine);
    if (nail > 0.0) {
        vec2 way = abs(point) - corner - 0.5;
        float head = length(way) - nail;
        paint = mix(paint, paint * 0.4, inside(head - 1.0) * 0.7);
        paint = mix(paint, brass(sign(point) * normalize(way + 1e-3)) * 1.05, inside(head));
    }
    lay(paint, inside(edge));
}

void disc() {
    float rim = a.x, light = a.y, depth = a.z, oaken = a.w, isBrass = b.x;
    float radius = min(size.x, size.y), edge = length(point) - radius;
    vec2 outward = normalize(point + 1e-4);
    layShadow(length(point - vec2(0.0, 0.4 * depth)) - radius - 1.0, depth);

    vec3 sheet = mix(paper(), vec3(0.58, 0.43, 0.27), 0.7 * pow(near(edge + rim, 14.0), 2.0));
    vec3 plank = wood() * (1.1 - 0.25 * point.y / radius) * (1.0 - 0.5 * pow(near(edge + rim, 10.0), 2.0));
    vec3 paint = mix(sheet, plank, oaken) * light;
    vec3 painted = colour.rgb * (0.80 + 0.55 * clamp(dot(outward, vec2(-0.45, -0.9)), -0.4, 1.0)) * (0.92 + 0.16 * tile.r);
    paint = mix(paint, paint * 0.3, along(edge + rim + 0.9, 1.8) * 0.8);
    paint = mix(paint, mix(painted, brass(outward), isBrass), inside(-edge - rim));
    paint = mix(paint, paint * 0.35, near(edge, 1.1) * 0.8);
    lay(paint, inside(edge));
}

void ring() {
    float radius = a.x, gap = a.y, width = a.z, glow = a.w;
    float line = box(point, size, radius) - gap - width * 0.5;
    float away = max(abs(line) - width * 0.5, 0.0);
    if (glow > 0.0) lay(colour.rgb, 0.55 * exp(-away / (0.45 * glow)) * inside(-line - width));
    lay(vec3(0.05, 0.03, 0.02), 0.85 * along(line, width + 2.4));
    lay(colour.rgb, along(line, width));
}

void bar() {
    float fill = a.x, ghost = a.y, parts = a.z;
    float edge = box(point, size, 3.0), way = point.x / size.x * 0.5 + 0.5, down = point.y / size.y;
    lay(vec3(0.02, 0.01, 0.0), 0.55 * inside(edge - 1.6));
    lay(vec3(0.10, 0.07, 0.05), inside(edge - 0.9));

    vec3 paint = vec3(0.075, 0.055, 0.045) * (1.0 + 0.5 * down);
    paint = mix(paint, vec3(0.55, 0.45, 0.33), 0.8 * inside((way - ghost) * 2.0 * size.x));
    vec3 full = colour.rgb * (1.12 - 0.34 * down) * (0.88 + 0.24 * tile.r);
    float hatch = abs(fract((point.x + 0.7 * point.y) / 5.0) - 0.5);
    full *= 1.0 - 0.20 * smoothstep(0.30, 0.12, hatch) * smoothstep(-0.4, 1.0, down);
    full += 0.12 * smoothstep(0.45, 0.8, -down);
    paint = mix(paint, full, fill <= 0.0 ? 0.0 : inside((way - fill) * 2.0 * size.x + (tile.r - 0.5) * 0.4));
    if (parts > 1.5) {
        float tick = abs(fract(way * parts + 0.5) - 0.5) / parts * 2.0 * size.x;
        bool between = way * parts > 0.5 && way * parts < parts - 0.5;
        if (between) paint = mix(paint, vec3(0.06, 0.04, 0.03), 0.85 * along(tick, 1.2));
    }
    lay(paint, inside(edge));
}

void shade() {
    vec2 way = clamp(point / size * 0.5 + 0.5, 0.0, 1.0);
    float strength = mix(a.x, a.y, way.x) * mix(a.z, a.w, way.y);
    lay(colour.rgb, clamp(strength + (tile.a - 0.5) / 255.0, 0.0, 1.0)); // the noise hides the steps between two shades
}

// A shield of two arcs below a top that hangs between its corners.
float shield(vec2 at) {
    float side = length(vec2(abs(at.x) + 23.4, at.y + 13.8)) - 46.1;
    return max(side, 28.5 - length(vec2(abs(at.x) - 11.0, at.y + 49.7)));
}

void emblem() {
    float unit = min(size.x, size.y) / 27.0;
    vec2 at = point / unit;
    float edge = shield(at) * unit, width = 3.2 * unit;
    vec2 outward = normalize(vec2(shield(at + vec2(0.5, 0.0)) - shield(at - vec2(0.5, 0.0)), shield(at + vec2(0.0, 0.5)) - shield(at - vec2(0.0, 0.5))) + 1e-4);
    lay(vec3(0.04, 0.025, 0.015), 0.85 * inside(shield((point - vec2(0.0, 1.0)) / unit) * unit - 2.2 * unit));
    lay(brass(outward), inside(edge));
    vec3 field = colour.rgb * (1.10 - 0.20 * at.y / 26.0) * (0.90 + 0.20 * tile.g);
    field *= 1.0 - 0.45 * near(edge + width, 2.2 * unit);
    lay(field, inside(edge + width));
}

void keycap() {
    float edge = box(point, size, 5.0);
    lay(vec3(0.435, 0.353, 0.251), inside(edge));
    lay(vec3(0.984, 0.953, 0.878), inside(box(point + vec2(0.0, 1.25), size - vec2(0.0, 1.25), 5.0)));
    lay(vec3(0.937, 0.890, 0.784) * (0.97 + 0.06 * tile.r), inside(box(point + vec2(0.0, 1.5), size - vec2(2.0, 3.0), 4.0)));
}

void main() {
    if (any(lessThan(pixel, cut.xy)) || any(greaterThanEqual(pixel, cut.zw))) discard;
    result = vec4(0.0);
    tile = sampled(vec2(512.0));
#ifdef PLAIN
    if (kind == RING) ring();
    else if (kind == BAR) bar();
    else if (kind == POOL) lay(colour.rgb, a.y * pow(clamp(1.0 - box(point, size, a.x) / a.x, 0.0, 1.0), 2.0));
    else if (kind == FLAT) lay(colour.rgb * (0.94 + 0.12 * tile.r), inside(box(point, size, a.x) + (tile.r - 0.5) * a.y));
    else if (kind == SHADE) shade();
    else if (kind == KEYCAP) keycap();
#else
    if (kind == PARCHMENT) parchment();
    else if (kind == OAK) oak();
    else if (kind == DISC) disc();
    else if (kind == EMBLEM) emblem();
#endif
    result *= colour.a;
}
