// Letters and pictures. The part of the texture to show lies in a: left, top, right, bottom.
in vec2 pixel, point;
flat in vec2 size;
flat in vec4 cut, colour, a, b;
flat in int kind;
out vec4 result;

uniform sampler2D picture;

const int PICTURE = 0, LETTER = 1;

void main() {
    if (any(lessThan(pixel, cut.xy)) || any(greaterThanEqual(pixel, cut.zw))) discard;
    vec4 found = texture(picture, mix(a.xy, a.zw, point / size * 0.5 + 0.5));
    if (kind == LETTER) found = vec4(found.r);
    else found.rgb *= found.a;
    result = found * vec4(colour.rgb, 1.0) * colour.a;
}
