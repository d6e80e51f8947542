// The flash of an impact: a white star inside a coloured one, and a soft glow.
#define HAS_VERTEX
#define UNLIT
#ifdef VERTEX_STAGE
#include BeforeGround
#else
void surface(inout Surface s) {
    vec2 at = uv * 2.0 - 1.0;
    float radius = length(at);
    float turn = atan(at.y, at.x) / 6.2832 * 9.0;
    float spike = pow(1.0 - abs(fract(turn) * 2.0 - 1.0), 2.5);
    float reach = (0.24 + spike * (0.5 + 0.25 * sin(floor(turn) * 2.8))) * vertexColor.a;
    float pixel = fwidth(radius) * 1.5;
    s.color = mix(s.color, vec3(1.0), smoothstep(0.0, pixel, reach * 0.66 - radius));
    s.alpha = max(smoothstep(0.0, pixel, reach - radius), 0.5 * vertexColor.a * (1.0 - smoothstep(0.1, 1.0, radius)));
}
#endif
