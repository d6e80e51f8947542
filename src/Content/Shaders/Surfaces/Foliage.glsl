// Grass and leaves: they bend in the wind, let light through and darken towards the ground.
#define HAS_VERTEX
#define KEEPS_NORMAL
uniform float _WindStrength = 1;
uniform float _Height = 0.5;
uniform vec4 _TipColor = vec4(1);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    float height = max(c.position.y - c.origin.y, 0.0);
    vec2 at = c.origin.xz;
    float gust = noise(at * 0.15 + vec2(Time * 0.7, Time * 0.25));
    float flutter = sin(Time * 3.1 + at.x * 2.3 + at.y * 1.7) * 0.25;
    vec2 lean = vec2(0.8, 0.45) * (gust * 1.3 - 0.25 + flutter * gust) * _WindStrength;
    c.position.xz += lean * height * height * 0.9 / max(_Height, 0.05);
    c.position.y -= dot(lean, lean) * height * 0.18;
    // Normals of thin blades flicker; those of the ground below read as one soft meadow.
    c.normal = normalize(mix(c.normal, vec3(0, 1, 0), 0.75));
    c.color.a = clamp(height / max(_Height, 0.05), 0.0, 1.0);
}
#else
void surface(inout Surface s) {
    vec4 texel = mainTexture();
    float high = vertexColor.a;
    s.color *= texel.rgb * mix(vec3(0.62), _TipColor.rgb, high);
    s.alpha = texel.a;
    s.through = 0.5 * high;
    s.rim = 0.05;
}
#endif
