// Converts a rendered scene to a drawing: ink lines from depth and colour, flat washes, hatching and a paper texture.
// Empty areas stay transparent. Lengths are in pixels.
uniform sampler2D Depth;
uniform float _Gamma = 1.0; // values below 1 brighten dark scenes

const vec3 Paper = vec3(0.96, 0.91, 0.79);
const vec3 Ink = vec3(0.085, 0.07, 0.09);
const float Sky = 45.0; // metres

float luma(vec3 color) { return dot(color, vec3(0.3, 0.56, 0.14)); }
vec3 colorAt(vec2 at) { return pow(texture(_MainTex, at).rgb, vec3(_Gamma)); }
vec4 grainAt(vec2 at) { return textureLod(Grain, vec3(at, 7.5) / 32.0, 0.0); }

// Returns the inverse depth. It changes linearly across a plane, so that only edges and steps create lines.
float nearness(vec2 at) {
    vec4 seen = InverseViewProjection * vec4(vec3(at, texture(Depth, at).r) * 2.0 - 1.0, 1);
    return max(seen.w / (View * seen).z, 1.0 / Sky);
}

// Parallel strokes with slight irregularities. Their width increases with the amount.
float hatch(vec2 pixel, float angle, float spacing, float amount) {
    vec2 along = vec2(cos(angle), sin(angle));
    vec2 at = vec2(dot(pixel, along), dot(pixel, vec2(-along.y, along.x)) / spacing);
    at.y += (grainAt(vec2(at.x / 70.0, at.y / 5.0)).r - 0.5) * 0.9;
    float pressure = grainAt(vec2(at.x / 34.0, floor(at.y) * 3.0 + 0.5)).g;
    float halfWidth = (amount * 1.25 - 0.55 + pressure * 0.75) * 1.15 * step(0.01, amount);
    return clamp(halfWidth - abs(fract(at.y) - 0.5) * spacing + 0.5, 0.0, 1.0) * clamp(halfWidth * 2.0, 0.0, 1.0);
}

vec4 picture(vec2 uv) {
    vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0)), pixel = uv / texel;
    vec4 hand = grainAt(pixel / 26.0), blotch = grainAt(pixel / 110.0 + 9.0), tooth = grainAt(pixel / 2.3);
    vec2 at = uv + (hand.rg - 0.5) * 2.6 * texel;

    float here = nearness(at), nearest = here, fold = 0.0, contrast = 0.0, cover = texture(_MainTex, at).a;
    vec3 soft = vec3(0);
    float nib = 1.3 + 2.4 * hand.b;
    for (int i = 0; i < 4; i++) {
        vec2 way = vec2(cos(float(i) * 0.7854), sin(float(i) * 0.7854)) * texel;
        float a = nearness(at + way * nib), b = nearness(at - way * nib);
        nearest = max(nearest, max(a, b));
        fold += smoothstep(0.018, 0.06, abs(a + b - 2.0 * here) / max(here, max(a, b)));
        vec3 c = colorAt(at + way * 1.2), d = colorAt(at - way * 1.2);
        contrast = max(contrast, length(c - d));
        soft += (c + d) / 8.0;
    }
    float near = smoothstep(0.02, 0.13, nearest);
    float line = max(min(fold * 0.6, 1.0) * mix(0.45, 1.0, near), smoothstep(0.09, 0.24, contrast) * mix(0.5, 0.85, near));

    // Washes: a few brightness levels of a faded colour, each darker at its border.
    vec3 color = mix(colorAt(at), soft, 0.5);
    float value = luma(color), level = (value + (hand.a - 0.5) * 0.035 + (blotch.r - 0.5) * 0.06) * 6.0;
    float flat_ = (floor(level) + smoothstep(0.46, 0.54, fract(level))) / 6.0;
    vec3 tint = (color + 0.03) / (value + 0.03);
    float warmth = smoothstep(0.25, 0.8, tint.r - tint.b);
    vec3 wash = mix(vec3(1), tint, 0.5 + 0.3 * warmth) * mix(0.24, 1.16, flat_);
    wash *= 0.93 + 0.07 * smoothstep(0.0, 0.12, abs(fract(level) - 0.44)) + (blotch.g - 0.5) * 0.14;
    vec3 sheet = Paper * min(wash, 1.0) * (0.95 + 0.1 * tooth.r);

    // The sky has horizontal lines. Everything else is hatched, and cross-hatched where it is darker.
    // Skin colours get less hatching, because strokes across a face look like scars.
    float shade = value + 0.16 * warmth * smoothstep(0.2, 0.32, value);
    float strokes = here <= 1.0 / Sky
        ? hatch(pixel, 0.04, 9.0, 1.0 - smoothstep(0.15, 0.66, value)) * 0.55
        : max(hatch(pixel, 0.95, 8.5, 1.0 - smoothstep(0.2, 0.5, shade)), hatch(pixel, -0.6, 8.5, 1.0 - smoothstep(0.1, 0.28, value))) * mix(0.4, 0.8, near);
    float ink = max(max(line, strokes), 1.0 - smoothstep(0.06, 0.11, value)) * (0.9 + 0.2 * tooth.g);
    return vec4(mix(sheet, Ink, min(max(ink, 1.0 - cover), 1.0)), max(cover, min(fold * 0.6, 1.0)));
}
