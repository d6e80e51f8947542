// House walls. Uv counts windows and storeys, and is negative on gables. The vertex alpha selects the type: 1 is plaster with
// shutters, 0.5 a timber frame, 0 stone. Windows are lit at night.
// UNLOWERED is for houses that hide nothing.
#define HAS_VERTEX
#ifdef VERTEX_STAGE
#include Ducking

void vertex(inout Corner c) {
#ifndef UNLOWERED
    float left = lowerHouse(c.position);
    // Lowered houses have fewer storeys instead of flatter windows. Dormers are counted from 9 and do not change.
    if (c.uv.x >= 0.0 && c.uv.y < 9.0) c.uv.y *= left;
#endif
}
#else
uniform float _Night;
#include Precipitation
#include Lowering

const vec3 WindowLight = vec3(1.0, 0.72, 0.36);
const vec3 Beam = vec3(0.33, 0.22, 0.15);
const vec3 Shutters[4] = vec3[](vec3(0.30, 0.44, 0.36), vec3(0.30, 0.41, 0.52), vec3(0.56, 0.27, 0.21), vec3(0.42, 0.30, 0.20));

float blur;

// Returns 1 inside a shape, given the distance from its edge.
float within(float away) { return 1.0 - smoothstep(-blur, blur, away); }

float box(vec2 at, vec2 middle, vec2 reach) { vec2 d = abs(at - middle) - reach; return within(max(d.x, d.y)); }

vec3 masonry(vec3 color, vec3 normal) {
    vec2 at = vec2(dot(worldPosition.xz, vec2(normal.z, -normal.x)) * 0.8, worldPosition.y * 1.5);
    at.x += floor(at.y) * 0.5;
    return color * (0.84 + 0.28 * chanceOf(vec3(floor(at) * 3.0, 4.0)).r) * (0.84 + 0.16 * step(0.14, fract(at.y)));
}

void pane(inout Surface s, float frame, float glass, float lamp) {
    s.color = mix(s.color, vec3(0.93, 0.89, 0.79), frame);
    s.color = mix(s.color, mix(vec3(0.13, 0.18, 0.25), ZenithColor.rgb, 0.35), glass);
    s.glow += WindowLight * glass * lamp * _Night;
}

void gable(inout Surface s, bool isTimbered, vec4 house) {
    vec2 at = vec2(abs(uv.x + 1.5) * 2.0, uv.y);
    float beams = max(within(min(at.y - 0.05, abs(at.y - 0.52) - 0.022)), within(abs(fract(at.x * 3.0) - 0.5) - 0.06));
    if (isTimbered) s.color = mix(s.color, Beam, beams);
    pane(s, box(at, vec2(0, 0.28), vec2(0.115, 0.16)), box(at, vec2(0, 0.28), vec2(0.085, 0.125)), step(0.5, house.a));
}

void storeys(inout Surface s, bool isTimbered, bool isStone, vec4 house, float near) {
    vec2 cell = floor(uv), at = fract(uv);
    vec4 chance = chanceOf(vec3(cell * 7.0, house.r * 255.0));
    float lamp = step(0.45, chance.a) * (0.75 + 0.5 * chance.r);
    if (isStone) {
        // A high window with a round arch in every other bay.
        vec2 bay = vec2(fract(uv.x * 0.5) * 2.0 - 1.0, mod(uv.y, 4.0));
        float arch = length(vec2(bay.x, bay.y - clamp(bay.y, 1.2, 2.4)));
        pane(s, within(arch - 0.34) * 0.5 * near, within(arch - 0.25) * near, 0.8);
        return;
    }

    bool isDoor = cell.y == 0.0 && chance.b > 0.66;
    bool isBlind = cell.y < 9.0 && chance.g < (isTimbered ? 0.36 : 0.2);
    if (cell.y == 0.0) s.color = mix(s.color, masonry(vec3(0.66, 0.60, 0.52), s.normal), within(at.y - (isTimbered ? 1.0 : 0.24)));
    if (isTimbered && cell.y > 0.0) {
        float beams = min(0.445 - abs(at.x - 0.5), 0.44 - abs(at.y - 0.5));
        if (isBlind) beams = min(beams, abs(abs(at.x - 0.5) - abs(at.y - 0.5)) - 0.05);
        s.color = mix(s.color, Beam, within(beams) * near);
    } else if (cell.y > 0.0) {
        s.color *= 1.0 + 0.12 * within(at.y - 0.05) * near;
    }

    vec3 paint = Shutters[int(house.g * 15.99) & 3];
    if (isDoor) {
        float arch = length(vec2(at.x - 0.5, max(at.y - 0.55, 0.0)));
        s.color = mix(s.color, vec3(0.80, 0.75, 0.66), within(arch - 0.29) * near);
        s.color = mix(s.color, paint * 0.8, within(arch - 0.22) * near);
    } else if (!isBlind) {
        vec2 middle = vec2(0.5, 0.55);
        if (!isTimbered) s.color = mix(s.color, paint, box(at, middle, vec2(0.34, 0.24)) * near);
        float bars = within(min(abs(at.x - 0.5), abs(at.y - 0.6)) - 0.012);
        pane(s, box(at, middle, vec2(0.19, 0.25)) * near, box(at, middle, vec2(0.155, 0.215)) * (1.0 - 0.7 * bars) * near, lamp);
        // Flowers on some window sills.
        if (chance.r > 0.6) s.color = mix(s.color, mix(vec3(0.30, 0.44, 0.22), vec3(0.80, 0.28, 0.24), step(0.5, fract(at.x * 9.0))), box(at, vec2(0.5, 0.28), vec2(0.22, 0.055)) * near);
    }
}

void surface(inout Surface s) {
    blur = max(fwidth(uv.x), fwidth(uv.y)) * 0.6 * Picture.z + 0.003;
    float near = 1.0 - smoothstep(0.15, 0.45, blur);
    bool isStone = vertexColor.a < 0.25, isTimbered = !isStone && vertexColor.a < 0.75;
    vec4 house = chanceOf(floor(vertexColor.rgb * 255.0 + 0.5) * 5.0);
    s.color *= 0.88 + 0.2 * grain(worldPosition * 0.35).r;
    if (isStone) s.color = masonry(s.color, s.normal);
    if (uv.x < -0.5) gable(s, isTimbered, house);
    else if (near > 0.0 && uv.x > 0.001) storeys(s, isTimbered, isStone, house, near);

    // In the distance only the glow of the windows is visible.
    s.glow += WindowLight * _Night * 0.2 * (1.0 - near) * step(0.001, uv.x);
    // The base of a wall is darker, and lit by the street lanterns at night.
    float foot = 1.0 - smoothstep(0.0, 5.0, worldPosition.y);
    s.glow += s.color * WindowLight * _Night * foot * 0.3;
    s.color *= (1.0 - 0.2 * foot) * (1.0 - 0.2 * _Wet);
    s.rim = 0.08;
    // Gables and dormers move with the house.
    s.alpha = uv.x >= 0.0 && uv.y < 9.0 ? markedStorey() : marked();
}
#endif
