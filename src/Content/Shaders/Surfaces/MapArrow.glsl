// A flat shape over the map. Uv has the distances to two of its edges, which are smoothed where the processor draws.
#define UNLIT

void surface(inout Surface s) {
#ifdef SOFTWARE
    float inside = min(uv.x, uv.y);
    s.alpha *= clamp(inside / max(fwidth(inside), 0.0001), 0.0, 1.0);
#endif
}
