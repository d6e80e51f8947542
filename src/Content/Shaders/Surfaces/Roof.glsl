// Roofs: uv is metres, y up the slope. Rows of slates, moss in the shade.
#include SeeThrough
uniform float _Snow;
uniform float _Wet;

void surface(inout Surface s) {
    openBeforeAvatar();
    vec2 tile = vec2(uv.x * 2.2, uv.y * 2.6);
    float row = floor(tile.y);
    vec2 at = fract(tile + vec2(mod(row, 2.0) * 0.5, 0));
    float near = 1.0 - smoothstep(0.3, 0.9, fwidth(tile.y));
    float one = chanceOf(vec3(floor(tile.x + mod(row, 2.0) * 0.5) * 3.0, row * 5.0, 2.0)).r;
    s.color *= 0.86 + 0.2 * grain(worldPosition * 0.4).g + 0.1 * grain(worldPosition * 2.1).r;
    s.color *= mix(1.0, (0.80 + 0.4 * one) * mix(0.66, 1.0, smoothstep(0.0, 0.22, at.y)) * mix(0.82, 1.0, smoothstep(0.0, 0.1, min(at.x, 1.0 - at.x))), near);
    float moss = smoothstep(0.55, 0.85, grain(worldPosition * 0.225 + 9.0).b * 0.65 + grain(worldPosition * 1.3).a * 0.35 + 0.12 * (0.5 - s.normal.x));
    s.color = mix(s.color, vec3(0.37, 0.40, 0.22), moss * 0.45);
    float snow = _Snow * smoothstep(0.2, 0.55, s.normal.y + (grain(worldPosition * 1.3).a - 0.5) * 0.4);
    s.color = mix(s.color * (1.0 - 0.25 * _Wet), vec3(0.80, 0.84, 0.91) * (0.9 + 0.14 * grain(worldPosition * 0.4).r + 0.05 * at.y * near), snow);
    s.gloss = _Wet * 0.4 * (1.0 - snow);
    s.rim = 0.12;
}
