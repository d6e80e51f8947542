// The ground of the map: streets, gardens, parks, woods and fields, as given by the masks.
#include MapGround
// All patterns repeat after 5120 metres (frequencies are multiples of 1/160), so that the world's origin can move unnoticed.
#include Precipitation

// Irregular rows of cobblestones. Returns about 1 on a stone and less between stones; constant in the distance.
float cobbles(vec2 p, float wander) {
    vec2 at = p * vec2(0.8, 1.1) + wander;
    float sharp = 1.0 - smoothstep(0.2, 0.55, max(fwidth(at.x), fwidth(at.y)) * Picture.z);
    at.x += floor(at.y) * 0.5;
    vec2 from = abs(fract(at) - 0.5);
    float stone = 1.0 - smoothstep(0.4, 0.56, length(from * from) * 1.1 + max(from.x, from.y) * 0.55);
    return mix(0.97, mix(0.8, 0.93 + 0.17 * chanceOf(vec3(floor(at) * 3.0, 1.0)).g, stone), sharp);
}

// A strip of a field. `crop` counts from 0 to 3, `turn` is the direction of the furrows in radians.
vec3 fieldOf(vec2 p, float crop, float turn, float patches) {
    vec2 across = round(vec2(-sin(turn), cos(turn)) * 50.0) / 160.0;
    float furrow = smoothstep(0.25, 0.75, abs(fract(dot(p, across)) * 2.0 - 1.0));
    vec3 wheat = mix(vec3(0.77, 0.65, 0.32), vec3(0.62, 0.51, 0.26), furrow * 0.7);
    vec3 stubble = mix(vec3(0.76, 0.70, 0.46), vec3(0.64, 0.57, 0.36), furrow * 0.6);
    vec3 young = mix(vec3(0.46, 0.59, 0.27), vec3(0.36, 0.48, 0.21), furrow * 0.7);
    vec3 ploughed = mix(vec3(0.54, 0.42, 0.30), vec3(0.41, 0.31, 0.22), furrow * 0.9);
    return (crop < 0.5 ? wheat : crop < 1.5 ? stubble : crop < 2.5 ? young : ploughed) * (0.92 + 0.16 * patches);
}

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    vec2 at = onMask(p);
    float near = known(at);
#ifdef SOFTWARE
    vec3 slow = patternAt(p / GroundPeriod).rgb;
#else
    vec3 slow = slowNoise(p);
#endif
    float broad = slow.r;
    float patches = slow.g;
    float middle = noise(p * 1.2);
    float fine = noise(p * 6.5);
    // Displaces borders slightly, so that they look painted.
    vec2 waver = (vec2(middle, noise(p * 1.2 + 11.0)) - 0.5) * 0.25 / (2.0 * _mapBounds);
    vec4 mask = texture(_GlobalMask, at + waver) * near;
    float house = texture(_GlobalMask2, at).r * near;

    float road = smoothstep(_RoadsBorderMin, _RoadsBorderMax, mask.r);
    float green = smoothstep(_ForestBorderMin, _ForestBorderMax, mask.g) * (1.0 - road);
    float water = smoothstep(_WaterBorderMin, _WaterBorderMax, mask.b) * (1.0 - road);
    // Transparent, because water is drawn below the ground.
    s.alpha = 1.0 - water;
    if (s.alpha < 0.1)
        discard;
    float kind = mask.a;
    // Streets, green areas, water and houses within about two metres.
#ifdef SOFTWARE
    vec4 nearby = texture(_GlobalNearby, at + waver * 4.0) * near;
#else
    float reach = 1.2 + 1.3 * middle;
    vec4 nearby = vec4(around(_GlobalMask, at, reach).rgb, around(_GlobalMask2, at, reach).r) * near;
#endif

    // Gardens and yards: grass with dry patches.
    vec3 yard = mix(vec3(0.49, 0.55, 0.29), vec3(0.39, 0.49, 0.26), smoothstep(0.35, 0.65, patches));
    yard = mix(yard, vec3(0.62, 0.59, 0.35), smoothstep(0.55, 0.75, slow.b) * 0.6);
    vec3 park = mix(vec3(0.37, 0.52, 0.26), vec3(0.49, 0.60, 0.29), smoothstep(0.3, 0.7, patches));
    vec3 meadow = mix(vec3(0.57, 0.61, 0.30), vec3(0.44, 0.56, 0.27), smoothstep(0.35, 0.65, broad * 0.6 + patches * 0.4));
    // See GroundCode for both values.
    vec3 field = fieldOf(p, (0.86 - kind) / 0.054, (mask.g - 0.75) * 4.0 * 3.14159265, patches);
    vec3 wood = mix(vec3(0.27, 0.36, 0.19), vec3(0.37, 0.39, 0.20), patches);
    vec3 sand = mix(vec3(0.90, 0.81, 0.60), vec3(0.82, 0.72, 0.51), smoothstep(0.3, 0.7, patches * 0.6 + middle * 0.4));
    vec3 marsh = mix(vec3(0.45, 0.47, 0.25), vec3(0.33, 0.42, 0.24), smoothstep(0.3, 0.6, patches));
    marsh = mix(marsh, vec3(0.25, 0.37, 0.41), smoothstep(0.50, 0.53, patches * 0.25 + broad * 0.75));
    // Relative to green, because both fade at the border of an area.
    float soil = kind / max(mask.g, 0.01);
    float soft = green * step(soil, 0.18);
    vec3 grown = soil < 0.06 ? sand : soil < 0.18 ? marsh : kind < 0.375 ? park : kind < 0.625 ? meadow : kind < 0.93 ? field : wood;

    vec3 street = mix(vec3(0.86, 0.79, 0.64), vec3(0.78, 0.70, 0.56), smoothstep(0.3, 0.7, patches) * 0.7);
    // Tracks of earth have no stones.
    float earth = step(0.7, kind) * step(kind, 0.93);
    vec3 paved = earth > 0.0 ? vec3(0.70, 0.60, 0.42) * (0.88 + 0.24 * middle) : kind > 0.75 ? street : kind > 0.25 ? street * vec3(0.94, 0.95, 1.0) : street * vec3(1.0, 0.97, 0.9);
    float stones = cobbles(p, patches * 1.5);
    vec3 color = mix(yard, grown, green);

    // Groups of white and yellow flowers.
    vec2 bed = p * 0.9;
    vec4 seed = chanceOf(vec3(floor(bed) * 5.0, 9.0));
    float flower = (1.0 - smoothstep(0.12, 0.24, length(fract(bed) - 0.25 - 0.5 * seed.rg))) * smoothstep(0.62, 0.76, patches * 0.5 + broad * 0.55);
    color = mix(color, seed.b > 0.5 ? vec3(0.95, 0.92, 0.82) : vec3(0.95, 0.76, 0.28), flower * step(kind * green, 0.6) * (1.0 - soft));

    // Worn earth beside the streets, which also shows narrow paths, paving between streets and houses, and a dark line along the kerb.
    color = mix(color, vec3(0.68, 0.61, 0.42), smoothstep(0.04, 0.4, nearby.r) * 0.66);
    color = mix(color, vec3(0.68, 0.63, 0.54) * stones, smoothstep(0.1, 0.3, min(nearby.r, nearby.a + house)));
    color = mix(color, paved * mix(stones, 1.0, earth), road);
    float kerb = 0.3 - 0.25 * smoothstep(0.3, 0.7, nearby.g);
    color *= 1.0 - kerb * smoothstep(0.12, 0.42, mask.r) * (1.0 - smoothstep(0.5, 0.86, mask.r));

    // Pale stones along the shore, or wet sand and mud, darker at the water.
    color = mix(color, mix(vec3(0.72, 0.67, 0.56) * stones * stones, grown * 0.88, soft), smoothstep(0.1, 0.3, nearby.b) * (1.0 - road));
    color *= 1.0 - 0.45 * smoothstep(0.02, 0.5, mask.b) * (1.0 - road);

    color *= 0.89 + 0.12 * fine + 0.10 * middle;
    color *= 0.93 + 0.14 * broad;
    // Darker around houses.
    color *= 1.0 - 0.16 * smoothstep(0.0, 0.8, house) - 0.2 * nearby.a;

    float snow = _Snow * smoothstep(0.25, 0.5, 0.55 + (patches - 0.5) * 0.5 + (fine - 0.5) * 0.25 - road * 0.22);
    color = mix(color, vec3(0.80, 0.84, 0.91), snow);
    color *= 1.0 - 0.3 * _Wet;
    s.color = color;
    s.normal = normalize(s.normal + vec3(fine - 0.5, 0, middle - 0.5) * (0.28 - 0.2 * road));
    s.gloss = _Wet * (road * 0.55 + 0.12) * smoothstep(0.45, 0.7, middle * 0.5 + broad * 0.6);
    s.rim = 0.0;
}
