// Trees: patches of colour, lighter at the top, with slight movement in the wind.
// With GROVE the mesh contains several trees, and uv is the place of each. With DISTANT nothing moves, and there is less detail.
// EVERGREEN is for distant groves of conifers, whose vertices need no changes.
#define HAS_VERTEX
#define KEEPS_NORMAL
uniform float _WindStrength = 1.0;
uniform float _Reach = 100000.0; // distance at which plants have shrunk to nothing
const vec3 Autumn = vec3(0.75, 0.52, 0.22);

#ifdef VERTEX_STAGE
#include Ducking

// Returns 1 where trees change their colour. Like the patterns of the ground it repeats after 5120 metres (all factors are multiples of
// a full turn in that length).
float autumnAt(vec2 foot) {
    vec2 wave = sin(foot * vec2(0.16321556, 0.21843886) + sin(foot.yx * vec2(0.42337870, 0.35588354)));
    return smoothstep(0.86, 1.16, wave.x + wave.y);
}

void vertex(inout Corner c) {
#ifndef EVERGREEN
#ifdef GROVE
    vec3 foot = (World * inPlaceOrOne() * vec4(c.uv.x, 0, c.uv.y, 1)).xyz;
#else
    vec3 foot = c.origin;
#endif
    // An alpha of 0 marks evergreen leaves.
    c.color.rgb = mix(c.color.rgb, Autumn * (0.3 + 1.1 * c.color.g), autumnAt(foot.xz) * 0.75 * c.color.a);
#if defined(GROVE) && defined(DISTANT)
    // Too far away to be lowered or to shrink.
#elif defined(DISTANT)
    c.position = mix(c.position, foot, smoothstep(_Reach * 0.8, _Reach, distance(CameraPosition.xyz, foot)));
#elif defined(GROVE)
    c.position = mix(foot, c.position, ducked(foot.xz, 3.6, 14.0));
#else
    float size = length(inPlaceOrOne()[1].xyz);
    c.position = mix(foot, c.position, ducked(foot.xz, size * 0.3, size * 1.3));
    float height = max(c.position.y - foot.y, 0.0);
    float gust = noise(foot.xz * 0.05 + vec2(Time * 0.5, Time * 0.2)) - 0.3;
    float flutter = sin(Time * 2.0 + foot.x + c.local.x * 4.0) * 0.12;
    c.position.xz += vec2(0.8, 0.4) * (gust + flutter) * _WindStrength * height * height * 0.006;
#endif
#endif
}
#else
#include Precipitation

void surface(inout Surface s) {
    // Less rough in the distance, where snow would flicker.
#ifdef DISTANT
    const float rough = 0.4;
#else
    const float rough = 0.8;
#endif
#if defined(GROVE) || defined(DISTANT)
    vec4 dabs = grain(worldPosition * 1.4);
    s.color *= 0.74 + 0.6 * dabs.r;
    s.normal = normalize(s.normal + (dabs.gba - 0.5) * 1.3 * rough);
#else
    if (localPosition.y < 0.42 && length(localPosition.xz) < 0.042) {
        s.color *= 0.8 + 0.4 * grain(worldPosition * vec3(3.0, 0.6, 3.0)).r;
        return;
    }
    vec4 dabs = grain(localPosition * 5.0 + worldPosition * 0.6);
    vec4 fine = grain(worldPosition * 3.4);
    s.color *= 0.62 + 0.5 * dabs.r + 0.36 * fine.g;
    s.normal = normalize(s.normal + (dabs.gba - 0.5) * 1.1 + (fine.rgb - 0.5) * 0.5);
#endif
    s.color *= mix(0.62, 1.1, smoothstep(-0.6, 0.9, s.normal.y));
    // Distant broadleaf trees have few sides, and would be squares if only the upper ones were white.
#if defined(GROVE) && defined(DISTANT) && !defined(EVERGREEN)
    const float steepest = -0.5;
#elif defined(GROVE) || defined(DISTANT)
    // The simple cones of conifers are steeper than branches, and a wood would be green where they begin.
    const float steepest = -0.2;
#else
    const float steepest = 0.1;
#endif
    s.color = mix(s.color, vec3(0.88, 0.91, 0.96), _Snow * smoothstep(steepest, 0.7, s.normal.y + (dabs.r * 0.4 - 0.2) * rough));
    s.through = 0.35;
    s.rim = 0.15;
}
#endif
