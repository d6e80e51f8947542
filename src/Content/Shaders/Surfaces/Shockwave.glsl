// A ring of brush strokes with a faint trail inside. The strokes become thinner and break up as alpha decreases.
#define HAS_VERTEX
#define UNLIT
#ifdef VERTEX_STAGE
#include BeforeGround
#else
void surface(inout Surface s) {
    vec2 at = uv * 2.0 - 1.0;
    float radius = length(at);
    vec2 around = at / max(radius, 0.001);
    float width = (0.02 + 0.11 * noise(around * 2.2 + 4.0)) * vertexColor.a - 0.008;
    float pixel = fwidth(radius);
    float stroke = smoothstep(0.0, pixel, min(0.97 - radius, radius - 0.97 + width));
    float wake = smoothstep(0.5, 0.97, radius) * step(radius, 0.97) * smoothstep(0.35, 0.6, noise(around * 14.0 + 20.0));
    s.color = mix(s.color, vec3(1.0), stroke * 0.5);
    s.alpha = max(stroke, wake * 0.5 * vertexColor.a);
}
#endif
