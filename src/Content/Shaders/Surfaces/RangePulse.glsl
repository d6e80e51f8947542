// A ring on the ground with waves that expand towards it, on a square from -1 to 1.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
// Above the street and short grass.
void vertex(inout Corner c) { c.position.y += 0.5; }
#else
void surface(inout Surface s) {
    float r = length(localPosition.xz);
    float phase = fract(Time * 0.6);
    float rim = 1.0 - smoothstep(0.025, 0.045, abs(r - 0.93));
    float wave = (1.0 - smoothstep(0.0, 0.3, phase - r)) * step(r, phase) * (1.0 - phase * phase);
    s.alpha *= max(rim * 0.95, (0.1 + 0.25 * r * r + wave * 0.55) * step(r, 0.93));
}
#endif
