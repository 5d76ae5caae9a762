// A figure's paint in its light. Near the eye this is worked out for each pixel, far away for each corner.

uniform vec3 eye;
uniform vec3 toBack;     // a cool light from behind and above, which lifts hats and shoulders off the ground
uniform vec3 toFlames;   // lamps and fires around, as one direction and strength
uniform vec3 toQuellite;
uniform vec3 toGleam;    // the lights of effects, likewise
uniform vec3 gleamColour;

float lampOn(vec3 n, vec3 toLamp) { return max(0.0, dot(n, toLamp) * 0.8 + length(toLamp) * 0.2); }

// around: light from all sides, and in its last part what the lantern gives here.
// Out come the colour without the lantern, and what the lantern adds.
void light(vec3 paint, float openness, vec4 around, vec3 n, vec3 at, float gloss, out vec3 plain, out vec3 lit) {
    vec3 toEye = normalize(eye - at);
    float steel = step(0.9, gloss);
    vec3 soft = around.rgb + flame * lampOn(n, toFlames) + quellite * lampOn(n, toQuellite) + gleamColour * lampOn(n, toGleam);

    float shine = max(0.0, dot(n, normalize(toEye + toLight)));
    shine *= shine; shine *= shine; shine *= shine; shine *= shine; shine *= shine;
    float facing = max(0.0, dot(n, toEye)), turned = max(0.0, (dot(n, toLight) + 0.15) / 1.15);
    float averted = 1.0 - facing;
    averted *= averted * averted;

    plain = paint * soft * 1.224;
    lit = paint * (turned * mix(0.25, 1.0, openness) * 1.02)
        + shine * mix(gloss, 0.55, steel) * mix(vec3(0.30), paint * 1.6 + 0.06, steel);

    // Steel mirrors earth, sky and lantern.
    vec3 mirrored = reflect(-toEye, n), world = mix(earth * 1.6, sky * 2.4, smoothstep(-0.25, 0.65, mirrored.y));
    plain = mix(plain, plain * 0.42 + paint * world * openness * 1.6, steel);
    lit = mix(lit, lit * 0.42 + paint * 0.45 * smoothstep(0.6, 0.97, dot(mirrored, toLight)), steel) * lightColour * around.a;

    plain += (0.10 + 0.9 * paint) * vec3(0.70, 0.84, 1.0) * smoothstep(0.25, 0.95, dot(n, toBack)) * (1.0 - facing * 0.75) * 0.95 * around.a;
    plain += averted * vec3(0.50, 0.62, 0.80) * 0.16 * max(0.0, n.y * 0.6 + 0.4) * openness;
}
