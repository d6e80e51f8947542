// The lit area of the street below a lantern.
#define HAS_VERTEX
#define UNLIT
#ifdef VERTEX_STAGE
#include Standing

void vertex(inout Corner c) {
    c.position.y += 0.25;
    keepOffStreets(c);
}
#else
uniform float _Night;

void surface(inout Surface s) {
    float near = max(1.0 - 2.0 * length(uv - 0.5), 0.0);
    s.color = vec3(1.0, 0.62, 0.24);
    s.alpha = near * near * 1.3 * _Night * 0.5 * (1.0 - smoothstep(250.0, 420.0, distance(worldPosition, CameraPosition.xyz)));
    s.fog = 0.0;
}
#endif
