// Roofs. Uv is in metres, with y rising to 0 at the ridge. Rows of slates with some moss; lead sheets on flat roofs.
// UNLOWERED is for houses that hide nothing.
#define HAS_VERTEX
#ifdef VERTEX_STAGE
#include Ducking

void vertex(inout Corner c) {
#ifndef UNLOWERED
    lowerHouse(c.position);
#endif
}
#else
#include Precipitation
#include Lowering

void surface(inout Surface s) {
    bool isFlat = s.normal.y > 0.995;
    vec2 tile = uv * (isFlat ? vec2(0.55, 0.22) : vec2(1.3, 1.35));
    float row = floor(tile.y);
    tile.x += mod(row, 2.0) * 0.5;
    vec2 at = fract(tile);
    float near = 1.0 - smoothstep(0.3, 0.9, fwidth(uv.y) * 1.35 * Picture.z);
    vec4 wash = grain(worldPosition * 0.225);
    float one = chanceOf(vec3(floor(tile.x) * 3.0, row * 5.0, 2.0)).r;

    // Each slate overlaps the next one with a round edge.
    float edge = isFlat ? min(at.x, at.y * 2.0) * 3.0 : at.y - 0.9 * (at.x - 0.5) * (at.x - 0.5);
    s.color *= 0.84 + 0.32 * wash.g;
    s.color *= mix(0.96, (0.9 + 0.24 * one) * mix(0.74, 1.02, smoothstep(0.0, 0.3, edge)), near);
    s.color = mix(s.color, vec3(0.42, 0.46, 0.26), 0.4 * smoothstep(0.58, 0.85, wash.b + 0.1 * (one - 0.5)));
    if (isFlat) {
        s.color = mix(s.color, vec3(0.56, 0.55, 0.52), 0.4);
    } else {
        // Lighter towards the ridge, as if bleached by the weather.
        s.color *= mix(0.88, 1.1, smoothstep(-8.0, 0.0, uv.y));
        s.color = mix(s.color, s.color * 0.7 + vec3(0.28, 0.26, 0.22), smoothstep(-0.5, -0.38, uv.y));
    }

    float snow = _Snow * smoothstep(0.2, 0.55, s.normal.y + (wash.a - 0.6) * 0.8 + (one - 0.5) * 0.15);
    s.color = mix(s.color * (1.0 - 0.25 * _Wet), vec3(0.84, 0.87, 0.93) * (0.9 + 0.14 * wash.r + 0.05 * at.y * near), snow);
    s.gloss = _Wet * 0.4 * (1.0 - snow);
    s.rim = 0.12;
    s.alpha = marked();
}
#endif
