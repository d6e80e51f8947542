// Paints a face on the front of a head. Lengths are in millimetres in head space (see HeadShaper), with y = 0 at the eyes.
// x is mirrored, so that the same code paints both sides.
#define UNLIT
#define IS_CREATURE
#include PersonLight

uniform vec4 _Mood;      // raised brows, frown, smile, open mouth
uniform vec4 _Eyes;      // gaze x and y, closed lids, smirk
uniform vec4 _EyeShape;  // size, slope, default position of the lid, 1 for a woman
uniform vec4 _Features;  // brow thickness, lips, nose width, age
uniform vec4 _Marks;     // stubble, freckles, scar, tattoo
uniform vec4 _IrisColor;
uniform vec4 _BrowColor;

const vec3 Ink = vec3(0.149, 0.09, 0.078);
const vec3 Crease = vec3(0.74, 0.58, 0.55);

float pixel;

// Returns 1 where the distance is negative, with a transition of one pixel.
float inside(float d) { return clamp(0.5 - d / pixel, 0.0, 1.0); }
// Strokes thinner than a pixel become transparent instead.
float stroke(float d, float width) { return inside(abs(d) - max(width, pixel) * 0.5) * clamp(width / pixel, 0.0, 1.0); }
float blot(vec2 d, vec2 reach) { d /= reach; return exp(-dot(d, d)); }
float bowOf(float u) { return max(1.0 - u * u, 0.0); }

// A stroke between two points, with tapered ends and a curve to its left.
float arc(vec2 p, vec2 from, vec2 to, float bulge, float width) {
    vec2 along = (to - from) * 0.5, d = p - from - along;
    float bow = bowOf(dot(d, along) / dot(along, along));
    return stroke(dot(d, normalize(vec2(-along.y, along.x))) - bulge * bow, width * bow);
}

vec3 paintSkin(vec3 c, vec2 p, vec2 whole, vec4 speck) {
    float smile = max(_Mood.z, 0.0), nose = _Features.z, age = _Features.w;
    c *= mix(vec3(1), vec3(1.0, 0.83, 0.84), 0.85 * blot(p - vec2(52, -34.0 + 4.0 * smile), vec2(22, 15)) + 0.7 * blot(p - vec2(0, -37), vec2(11, 10)));
    float jaw = 1.0 - smoothstep(-62.0, -52.0, p.y - max(p.x - 34.0, 0.0) * 0.75);
    c = mix(c, _BrowColor.rgb * 0.6 + 0.16, _Marks.x * jaw * (0.24 + 0.14 * speck.r));
    vec3 cell = chanceOf(vec3(whole / 7.0 + 16.0, 5)).rgb;
    float freckle = inside(length((fract(whole / 7.0) - 0.2 - 0.6 * cell.rg) * 7.0) - 0.4 - 0.6 * cell.b) * min(1.2 / pixel, 1.0);
    float lines = _Marks.y * freckle * smoothstep(0.3, 0.6, blot(p - vec2(22, -26), vec2(42, 13))) * 0.8;

    lines += 0.75 * blot(p - vec2(0, -48), vec2(12.0 * nose, 3));
    lines += 1.3 * arc(p, vec2(3.5, -46.5) * vec2(nose, 1), vec2(13.5, -43.5) * vec2(nose, 1), 1.2, 2.0);
    c *= 1.0 + 0.1 * blot(p - vec2(0, -32), vec2(5, 4));
    lines += max(age, smile * 0.5 - 0.15) * arc(p, vec2(18.0 * nose, -42), vec2(31.0 + 4.0 * smile, -78), 3.0, 1.4);
    lines += age * 0.8 * (arc(p, vec2(-40, 48), vec2(40, 48), 3.0, 1.1) + arc(p, vec2(-32, 57), vec2(32, 57), 3.0, 1.1));
    lines += age * (arc(p, vec2(24, -13), vec2(58, -13), -5.0, 1.1) + arc(p, vec2(62, -1), vec2(73, 3), 0.0, 1.1) + arc(p, vec2(62, -5), vec2(72, -10), 0.0, 1.1));
    lines += smoothstep(0.3, 1.0, _Mood.y) * arc(p, vec2(4, 10), vec2(7, 30), 1.0, 1.5);
    c *= mix(vec3(1), Crease, min(lines, 1.3));

    c = mix(c, vec3(0.72, 0.4, 0.38), _Marks.z * 0.75 * (arc(whole, vec2(-62, -22), vec2(-42, -66), -3.0, 3.6) + arc(whole, vec2(-50, 44), vec2(-56, 10), 0.0, 3.0)));
    float river = whole.x - 58.0 + max(-whole.y - 30.0, 0.0) * 0.3 + max(whole.y - 20.0, 0.0) * 0.4 - 4.5 * sin(whole.y * 0.13);
    float flow = sqrt(bowOf((whole.y + 14.0) / 80.0));
    return mix(c, vec3(0.2, 0.5, 0.72), _Marks.w * 0.85 * (stroke(river, 4.5 * flow) + stroke(river - 7.0, 1.8 * flow)));
}

// Also returns whether the point is on the eyeball.
vec3 paintEye(vec3 c, vec2 p, float side, out float eyeball) {
    float female = _EyeShape.w, size = _EyeShape.x;
    vec2 e = (p - vec2(39.5, 0)) / size;
    float u = e.x / (20.0 + female), bow = bowOf(u);
    float y = e.y + 2.0 - e.x * _EyeShape.y, high = 11.0 + 2.0 * female;
    float upper = high * (1.0 + 0.14 * _Mood.x) * pow(bow, 0.68) * (1.0 - 0.14 * u);
    float lower = -0.56 * high * pow(bow, 0.85) * (1.0 + 0.14 * u) * (1.0 - 0.62 * smoothstep(0.2, 1.1, _Mood.z));
    float closed = clamp(mix(_EyeShape.z, 1.0, _Eyes.z) + _Mood.y * 0.14 * (0.4 * step(0.0, _Mood.y) - u) - min(_Eyes.y, 0.0) * 0.14, 0.0, 1.0);
    closed = max(closed, smoothstep(0.85, 1.0, _Eyes.z));
    float lid = mix(upper, lower * 0.8, closed);

    c *= mix(vec3(1), vec3(0.86, 0.76, 0.76), blot(e - vec2(-2, 6), vec2(24, 14)));
    c *= mix(vec3(1), Crease, 0.8 * stroke(y - upper - 3.6, 1.3 * bow) + 0.9 * stroke(y - lower, 1.4 * sqrt(bow)));

    vec2 iris = vec2((e.x + 1.0) * side, e.y - 1.0) - _Eyes.xy * vec2(8.5, 3.0);
    float r = length(iris);
    vec3 ring = mix(_IrisColor.rgb * mix(1.45, 0.6, smoothstep(-8.0, 5.0, iris.y)), Ink, smoothstep(7.2, 10.4, r));
    vec3 ball = mix(vec3(0.93, 0.9, 0.86), mix(ring, Ink * 0.6, inside(r - 4.6)), inside(r - 10.0));
    ball *= 0.6 + 0.4 * smoothstep(0.0, 4.5, lid - y);
    ball = mix(ball, vec3(1.1), inside(length(iris - vec2(3.6, 2.2)) - 1.9) * min(2.5 / pixel, 1.0));
    eyeball = inside(y - lid) * inside(lower - y) * inside(abs(e.x) - 19.5 - female) * step(closed, 0.98);
    c = mix(c, ball, eyeball);

    float end = 1.04 + 0.2 * female;
    float lash = mix(1.3, 3.0 + 1.8 * female, smoothstep(-0.9, 0.7, u)) * smoothstep(-1.08, -0.9, u) * (1.0 - smoothstep(0.85, end, u));
    return mix(c, Ink, stroke(y - lid - lash * 0.4 - max(u - 1.0, 0.0) * 12.0, lash * (1.0 + 0.25 * min(pixel, 3.0))));
}

vec3 paintBrow(vec3 c, vec2 p, float side) {
    float female = _EyeShape.w, frown = _Mood.y;
    float u = (p.x - 41.0 + 3.0 * max(frown, 0.0)) / 27.0;
    float y = 22.0 + 2.0 * female + (3.0 + female) * bowOf(u - 0.15) + 7.0 * _Mood.x + frown * mix(-10.0, 2.5, u * 0.5 + 0.5) + _Eyes.w * (1.0 + 2.5 * side);
    float thick = _Features.x * sqrt(smoothstep(-1.02, -0.9, u)) * sqrt(smoothstep(-1.05, 0.0, -u));
    return mix(c, _BrowColor.rgb, stroke(p.y - y, thick));
}

vec3 paintMouth(vec3 c, vec2 p, float side) {
    float female = _EyeShape.w, smile = _Mood.z, open = _Mood.w;
    float wide = (23.0 - 3.0 * female) * (1.0 + 0.24 * max(smile, -0.2)) * (1.0 - 0.2 * open);
    float u = p.x / wide, bow = bowOf(u), full = sqrt(bow);
    float y = p.y + 72.0 - smile * (6.5 * min(u * u, 1.3) - 2.0) - _Eyes.w * 2.6 * (side * u + u * u * 0.5);
    float top = 4.0 * open * full, bottom = -14.0 * open * full;
    float upperLip = mix(2.6, 4.3, female) * _Features.y * bow * (1.0 - 0.3 * exp(-p.x * p.x / 9.0));
    float lowerLip = mix(4.5, 6.5, female) * _Features.y * pow(bow, 0.8) * (1.0 - 0.3 * open);
    float within = inside(p.x - wide);

    c *= mix(vec3(1), Crease, 0.5 * blot(vec2(p.x, y - bottom + lowerLip + 3.5), vec2(11, 3)));
    vec3 lip = c * mix(vec3(0.88, 0.72, 0.72), vec3(0.9, 0.6, 0.64), female) * (y > 0.0 ? 0.92 : 1.06);
    c = mix(c, lip, inside(y - top - upperLip) * inside(bottom - lowerLip - y) * within);
    vec3 hollow = mix(vec3(0.27, 0.09, 0.09), vec3(0.7, 0.32, 0.3), inside(length(vec2(p.x * 0.45, y - bottom + 1.0)) - 7.0 * open));
    hollow = mix(hollow, vec3(0.93, 0.9, 0.85), inside(top - 3.4 * min(open * 3.0, 1.0) - y) * inside(p.x - wide * 0.78));
    c = mix(c, hollow, inside(y - top) * inside(bottom - y) * within * smoothstep(0.02, 0.1, open));
    c = mix(c, vec3(0.3, 0.12, 0.11), stroke(y - top, 1.4) * within * 0.9);
    return c * mix(vec3(1), Crease, blot(vec2(p.x - wide, y), vec2(2.4)));
}

void surface(inout Surface s) {
    vec2 whole = (localPosition.xy - vec2(0, 1.672)) / 0.0011;
    vec2 p = vec2(abs(whole.x), whole.y);
    float side = whole.x < 0.0 ? -1.0 : 1.0, eyeball;
    pixel = max(fwidth(whole.y), 0.2) * 1.1;
    vec4 speck = grain(localPosition * mix(420.0, 30.0, step(0.001, _diffuseBlendAmount + _Amount)));

    vec3 color = paintMouth(paintBrow(paintEye(paintSkin(s.color, p, whole, speck), p, side, eyeball), p, side), p, side);

    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
    float shadow = sunOnPerson(s.normal, mix(0.09, 0.005, smoothstep(5.0, 30.0, p.y)));
    float facing = dot(s.normal, -SunDirection.xyz);
    vec3 light = personLight(s.normal, toEye, mix(facing, max(facing, 0.2), eyeball), mix(shadow, 1.0, eyeball * 0.6), 1.0 - eyeball);
    finishPerson(s, toLight(color) * light, speck.a);
}
