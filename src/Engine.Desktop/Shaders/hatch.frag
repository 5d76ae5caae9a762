// One flat colour in slanting strokes: a warrior behind a wall, or a ghost.
out vec4 picture;
uniform vec4 ink;
uniform vec2 strokes; // from one to the next, and how much of that is drawn

void main() {
    if (mod(gl_FragCoord.x + gl_FragCoord.y, strokes.x) > strokes.x * strokes.y) discard;
    picture = vec4(ink.rgb, 0.0);
}
