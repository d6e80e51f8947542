// Trees: patches of colour, lighter at the top, with slight movement in the wind.
#define HAS_VERTEX
#define KEEPS_NORMAL
uniform float _WindStrength = 1.0;
uniform vec4 _Autumn = vec4(0.75, 0.52, 0.22, 1);

#ifdef VERTEX_STAGE
#include Ducking

void vertex(inout Corner c) {
#ifdef GROVE
    // Uv is the place of this tree in the grove.
    vec3 foot = (World * inPlaceOrOne() * vec4(c.uv.x, 0, c.uv.y, 1)).xyz;
    c.position = mix(foot, c.position, ducked(foot.xz, 3.6, 14.0));
    float one = grain(vec3(foot.xz * 0.09375, 6.0)).g;
    c.color.rgb = mix(c.color.rgb, _Autumn.rgb, smoothstep(0.58, 0.72, one) * 0.7 * c.color.a);
#else
    float size = length(inPlaceOrOne()[1].xyz);
    c.position = mix(c.origin, c.position, ducked(c.origin.xz, size * 0.3, size * 1.3));
    float height = max(c.position.y - c.origin.y, 0.0);
    float gust = noise(c.origin.xz * 0.05 + vec2(Time * 0.5, Time * 0.2)) - 0.3;
    float flutter = sin(Time * 2.0 + c.origin.x + c.local.x * 4.0) * 0.12;
    c.position.xz += vec2(0.8, 0.4) * (gust + flutter) * _WindStrength * height * height * 0.006;
#endif
}
#else
#include Precipitation

void surface(inout Surface s) {
#ifdef GROVE
    vec4 dabs = grain(worldPosition * 1.4);
    s.color *= 0.74 + 0.6 * dabs.r;
    s.color *= mix(0.62, 1.1, smoothstep(-0.6, 0.9, s.normal.y));
    s.normal = normalize(s.normal + (dabs.gba - 0.5) * 1.3);
    s.color = mix(s.color, vec3(0.88, 0.91, 0.96), _Snow * smoothstep(0.1, 0.7, s.normal.y + dabs.r * 0.4 - 0.2));
    s.through = 0.35;
    s.rim = 0.15;
    return;
#else
    if (localPosition.y < 0.42 && length(localPosition.xz) < 0.042) {
        s.color *= 0.8 + 0.4 * grain(worldPosition * vec3(3.0, 0.6, 3.0)).r;
        return;
    }
    vec4 dabs = grain(localPosition * 5.0 + worldPosition * 0.6);
    vec4 fine = grain(worldPosition * 3.4);
    float one = grain(vec3(worldPosition.xz * 0.09375, 6.0)).g;
    s.color = mix(s.color, _Autumn.rgb, smoothstep(0.58, 0.72, one) * 0.7 * vertexColor.a);
    s.color *= 0.62 + 0.5 * dabs.r + 0.36 * fine.g;
    s.color *= mix(0.62, 1.1, smoothstep(-0.6, 0.9, s.normal.y));
    s.normal = normalize(s.normal + (dabs.gba - 0.5) * 1.1 + (fine.rgb - 0.5) * 0.5);
    s.color = mix(s.color, vec3(0.88, 0.91, 0.96), _Snow * smoothstep(0.1, 0.7, s.normal.y + dabs.r * 0.4 - 0.2));
    s.through = 0.35;
    s.rim = 0.15;
#endif
}
#endif
