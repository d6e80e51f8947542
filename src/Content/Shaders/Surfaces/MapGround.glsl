// The land between the houses: parchment streets, gardens, parks, woods and fields, painted by the masks.
#include MapGround
// Every pattern repeats after 5120 metres (steps of 1/160 a metre), so that the world's middle can move unseen.
uniform float _Snow;
uniform float _Wet;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    vec2 at = onMask(p);
    float near = known(at);
    float broad = noise(p * 0.05);
    float patches = noise(p * 0.3);
    float middle = noise(p * 1.2);
    float fine = noise(p * 6.5);
    // Borders waver a little, as a brush would draw them.
    vec2 waver = (vec2(middle, noise(p * 1.2 + 11.0)) - 0.5) * 0.4 / (2.0 * _mapBounds);
    vec4 mask = texture(_GlobalMask, at + waver) * near;
    float house = texture(_GlobalMask2, at).r * near;

    float road = smoothstep(_RoadsBorderMin, _RoadsBorderMax, mask.r);
    float green = smoothstep(_ForestBorderMin, _ForestBorderMax, mask.g) * (1.0 - road);
    float water = smoothstep(_WaterBorderMin, _WaterBorderMax, mask.b) * (1.0 - road);
    // The river shows through from below.
    s.alpha = 1.0 - water;
    if (s.alpha < 0.1)
        discard;
    float kind = mask.a;

    // Gardens and yards: trodden earth and dry grass.
    vec3 yard = mix(vec3(0.50, 0.46, 0.29), vec3(0.42, 0.44, 0.24), smoothstep(0.35, 0.65, patches));
    yard = mix(yard, vec3(0.60, 0.52, 0.36), smoothstep(0.58, 0.75, noise(p * 0.15 + 5.0)) * 0.7);

    vec3 park = mix(vec3(0.40, 0.48, 0.23), vec3(0.50, 0.54, 0.27), smoothstep(0.3, 0.7, patches));
    vec3 meadow = mix(vec3(0.55, 0.55, 0.28), vec3(0.47, 0.52, 0.26), smoothstep(0.35, 0.65, broad));
    float furrow = smoothstep(0.25, 0.75, abs(fract((p.x * 0.6 + p.y * 0.8) * 0.3125) * 2.0 - 1.0));
    vec3 field = mix(vec3(0.66, 0.55, 0.29), vec3(0.56, 0.45, 0.24), furrow * 0.6);
    vec3 wood = mix(vec3(0.27, 0.31, 0.16), vec3(0.34, 0.33, 0.18), patches);
    vec3 grown = kind < 0.375 ? park : kind < 0.625 ? meadow : kind < 0.875 ? field : wood;

    vec3 street = mix(vec3(0.79, 0.70, 0.54), vec3(0.71, 0.61, 0.45), smoothstep(0.3, 0.7, patches) * 0.7);
    vec3 square = mix(vec3(0.78, 0.70, 0.57), vec3(0.70, 0.61, 0.49), step(0.5, fract(noise(floor(p * 0.8) * 0.375) * 7.0)));
    vec3 paved = kind > 0.75 ? street : kind > 0.25 ? square : mix(street, vec3(0.80, 0.67, 0.46), 0.6);

    vec3 color = mix(yard, grown, green);
    // A line of ink along the streets, and worn earth beside them.
    float beside = smoothstep(0.02, 0.35, mask.r) * (1.0 - road);
    color = mix(color, vec3(0.62, 0.53, 0.38), beside * 0.55);
    color = mix(color, paved, road);
    float ink = smoothstep(0.12, 0.42, mask.r) * smoothstep(0.86, 0.5, mask.r);
    color *= 1.0 - 0.34 * ink;
    // Damp banks.
    color = mix(color, vec3(0.36, 0.33, 0.22), smoothstep(0.02, 0.5, mask.b) * (1.0 - road) * 0.75);

    color *= 0.86 + 0.18 * fine + 0.10 * middle;
    color *= 0.93 + 0.14 * broad;
    // The foot of a house keeps the light off.
    color *= 1.0 - 0.3 * smoothstep(0.0, 0.8, house);

    float snow = _Snow * smoothstep(0.25, 0.5, 0.55 + (patches - 0.5) * 0.5 + (fine - 0.5) * 0.25 - road * 0.16);
    color = mix(color, vec3(0.80, 0.84, 0.91), snow);
    color *= 1.0 - 0.3 * _Wet;
    s.color = color;
    s.normal = normalize(s.normal + vec3(fine - 0.5, 0, middle - 0.5) * (0.28 - 0.2 * road));
    s.gloss = _Wet * (road * 0.55 + 0.12) * smoothstep(0.45, 0.7, middle * 0.5 + broad * 0.6);
    s.rim = 0.0;
}
