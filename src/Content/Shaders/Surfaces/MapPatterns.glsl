// Paints the texture that Patterns.glsl reads. See MapPatterns.cs.
#define UNLIT
void surface(inout Surface s) {
    vec2 share = (uv * PatternSize - 0.5) / (PatternSize - 1.0);
    s.color = slowNoise(share * GroundPeriod);
    s.alpha = cloudCover(share * CloudPeriod, 0.0);
}
