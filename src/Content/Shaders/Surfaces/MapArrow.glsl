// A flat shape over the map with smooth edges. Uv has the distances to two of them.
#define UNLIT

void surface(inout Surface s) {
    float inside = min(uv.x, uv.y);
    s.alpha *= clamp(inside / max(fwidth(inside), 0.0001), 0.0, 1.0);
}
