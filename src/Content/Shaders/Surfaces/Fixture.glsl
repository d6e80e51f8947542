// Small painted props. Vertex alpha: 0 is glass, lit at night; 0.5 is cloth, with a different colour per instance.
#define HAS_VERTEX
#ifdef VERTEX_STAGE
#include Standing
uniform float _WindStrength = 1.0;

const vec3 Dyes[4] = vec3[](vec3(0.72, 0.27, 0.22), vec3(0.27, 0.45, 0.58), vec3(0.85, 0.62, 0.24), vec3(0.36, 0.52, 0.34));

void vertex(inout Corner c) {
    // Uses the position within the tile, which does not change when the world's origin moves.
    float own = abs(inPlaceOrOne()[3].x * 7.3 + inPlaceOrOne()[3].z);
    if (abs(c.color.a - 0.5) < 0.2) c.color.rgb *= Dyes[int(own) & 3];
#ifdef KEEPS_OFF_STREETS
    keepOffStreets(c);
#endif
#ifdef FLOATS
    c.position.y += sin(Time * 1.1 + own) * 0.08 - 0.1;
    c.position.xz += sin(Time * vec2(0.9, 0.7) + own) * 0.035 * _WindStrength * c.local.y;
#endif
}
#else
uniform float _Night;
#include Precipitation

void surface(inout Surface s) {
    s.color *= 0.88 + 0.24 * grain(worldPosition * 1.5).r;
    s.color = mix(s.color, vec3(0.86, 0.89, 0.95), _Snow * smoothstep(0.5, 0.8, s.normal.y));
    s.glow = vec3(1.3, 0.95, 0.5) * step(vertexColor.a, 0.1) * _Night;
    s.through = 0.3;
    s.rim = 0.1;
}
#endif
