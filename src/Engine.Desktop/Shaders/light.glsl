// How the model city is lit. Colours are linear; paint is squared on its way in.

const vec3 sky = vec3(0.40, 0.53, 0.76) * 0.34;
const vec3 earth = vec3(0.42, 0.30, 0.20) * 0.16;
const vec3 fill = vec3(0.36, 0.52, 0.80) * 0.24; // a cool second light, without shadows
const vec3 toFill = vec3(-0.77, 0.42, 0.48);
const vec3 flame = vec3(1.0, 0.50, 0.17);
const vec3 quellite = vec3(0.52, 0.36, 1.0);

// Finishes, as the meshes number them.
const int WoodAlongX = 2, WoodAlongZ = 3, Stone = 4, Steel = 5, Quellite = 6, Fire = 7, Water = 8, Varnish = 9,
    Plaster = 10, TeamColour = 11;

uniform vec3 toLight;     // the lantern
uniform vec3 lightColour;
uniform vec3 ambience;    // how the light from all other sides is tinted
uniform vec4 pool;        // the middle of its pool of light, and how far that reaches

// What the lantern gives at a distance from the middle. This is what lets the table fade into the dark.
float lanternAt(vec3 place) {
    vec2 off = (place.xz - pool.xz) / pool.w;
    float d = dot(off, off);
    return 1.0 / (1.0 + 0.9 * d * d * d);
}

// Light from all sides on a surface that is open to the sky.
vec3 lightAround(vec3 normal, float lantern) {
    float turned = max(0.0, dot(normal, toFill) * 0.55 + 0.45);
    return (mix(earth, sky, normal.y * 0.5 + 0.5) + fill * turned * turned) * ambience * mix(0.16, 1.0, lantern);
}

// The direction that was folded into two numbers.
vec3 unfold(vec2 folded) {
    vec3 n = vec3(folded.x, 1.0 - abs(folded.x) - abs(folded.y), folded.y);
    if (n.y < 0.0) n.xz = (1.0 - abs(n.zx)) * vec2(n.x >= 0.0 ? 1.0 : -1.0, n.z >= 0.0 ? 1.0 : -1.0);
    return normalize(n);
}

// What the meshes have packed.
vec3 normalOf(vec4 directions) { return unfold(directions.xy / 127.0); }
vec3 roundedOf(vec4 directions) { return unfold(directions.zw / 127.0); }
int finishOf(vec2 part) { return int(part.y) & 31; }
float warmthOf(vec2 part) { return part.x / 64.0; }
float violetOf(vec2 part) { return float(int(part.y) >> 5) / 256.0; }
