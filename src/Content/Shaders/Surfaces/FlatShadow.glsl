// A flat shadow on any ground. It covers half the samples of a pixel, so overlapping limbs do not darken twice.
#define HAS_VERTEX
#define PARTLY_COVERS

#ifdef VERTEX_STAGE
#include FlatShadow
void vertex(inout Corner c) { layFlat(c); }
#else
void surface(inout Surface s) {
    s.color = vec3(0.05, 0.05, 0.1);
    s.alpha = 0.5 * step(0.0, uv.y);
    s.lit = 0.0;
}
#endif
