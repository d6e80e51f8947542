// Grass on open ground. Blades on streets, water and houses are hidden. Uv is the position of each blade in its patch of seven metres.
#define HAS_VERTEX
#define KEEPS_NORMAL
#ifdef VERTEX_STAGE
#include MapGround
uniform float _WindStrength = 1;
void vertex(inout Corner c) {
    vec2 foot = c.origin.xz + c.uv * 7.0;
    vec2 at = onMask(foot);
    vec4 mask = textureLod(_GlobalMask, at, 0.0);
    float house = textureLod(_GlobalMask2, at, 0.0).r;
    float free = (1.0 - smoothstep(0.02, 0.3, mask.r)) * (1.0 - smoothstep(0.0, 0.2, mask.b)) * (1.0 - smoothstep(0.0, 0.1, house)) * step(0.001, known(at));
    float green = smoothstep(0.3, 0.7, mask.g);
    float patches = noise(foot * 0.15);
    float tall = free * mix(0.55 * smoothstep(0.45, 0.7, patches), 0.6 + 0.7 * patches, green);
    // Crops, see GroundCode: wheat, stubble, young plants, and bare earth.
    bool isField = mask.a > 0.6 && mask.a < 0.93;
    vec3 crop = mask.a > 0.833 ? vec3(0.74, 0.62, 0.32) : mask.a > 0.78 ? vec3(0.72, 0.66, 0.42) : vec3(0.44, 0.57, 0.26);
    tall *= !isField ? 1.0 : mask.a > 0.833 ? 0.7 : mask.a > 0.726 ? 0.4 : 0.0;
    // No grass on sand.
    tall *= 1.0 - step(mask.a, 0.06 * mask.g) * step(0.3, mask.g);
    float height = c.position.y * tall;
    float gust = noise(foot * 0.05 + vec2(Time * 0.5, Time * 0.2));
    vec2 lean = vec2(0.8, 0.45) * (gust * 1.4 - 0.3 + sin(Time * 2.7 + foot.x * 1.3 + foot.y) * 0.15) * _WindStrength;
    float high = clamp(c.position.y / 1.3, 0.0, 1.0);
    c.position = vec3(foot.x, 0, foot.y) + vec3((c.position.xz - foot) * step(0.05, tall), height).xzy;
    c.position.xz += lean * height * high * 0.6;
    c.normal = normalize(vec3(lean.x * 0.3, 1, lean.y * 0.3));
    vec3 color = mix(vec3(0.52, 0.50, 0.28), isField ? crop : mask.a > 0.93 ? vec3(0.30, 0.35, 0.17) : vec3(0.46, 0.54, 0.25), green);
    c.color.rgb *= color * mix(0.92, 1.5, high) * (0.85 + 0.3 * patches);
    c.color.a = high;
}
#else
void surface(inout Surface s) {
    s.through = 0.45 * vertexColor.a;
    s.rim = 0.0;
}
#endif
