// Patches of grass on the map. Where the ground masks know a street, a house or water, nothing grows. Uv is the place of a
// blade's root in its patch, the colour's alpha how high the corner is on the blade.
#define HAS_VERTEX
#define KEEPS_NORMAL
uniform sampler2D _GlobalMask;   // red streets, green houses, blue water
uniform float _mapBounds = 500.0;
uniform float _mapPosX;
uniform float _mapPosZ;
uniform float _WindStrength = 1.0;
uniform float _data_distance;
uniform vec4 _TipColor = vec4(0.86, 0.80, 0.50, 1);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    vec3 root = (World * inPlaceOrOne() * vec4(inUv.x, 0, inUv.y, 1)).xyz;
    vec2 at = (root.xz - vec2(_mapPosX, _mapPosZ)) / (_mapBounds * 2.0) + 0.5;
    vec3 built = textureLod(_GlobalMask, at, 0.0).rgb;
    float patchy = smoothstep(0.42, 0.62, noise(root.xz * 0.03) * 0.7 + noise(root.xz * 0.11) * 0.3);
    float grows = (1.0 - clamp(max(built.r, max(built.g, built.b)) * 1.5, 0.0, 1.0)) * patchy;
    if (_data_distance > 0.0)
        grows *= smoothstep(_data_distance, _data_distance * 0.8, distance(root, CameraPosition.xyz));
    float height = c.position.y * grows;
    c.position = mix(root, c.position, grows);
    float gust = noise(root.xz * 0.03 + vec2(Time * 0.6, Time * 0.2)) - 0.25;
    c.position.xz += vec2(0.8, 0.4) * gust * _WindStrength * height * inColor.a * 0.7;
    c.position.y = height;
    c.normal = vec3(0, 1, 0);
}
#else
void surface(inout Surface s) {
    float broad = grain(vec3(worldPosition.xz * 0.045, 3.0)).r;
    s.color = mix(s.color * (0.55 + 0.3 * broad), _TipColor.rgb * (0.8 + 0.3 * broad), vertexColor.a * 0.75);
    s.alpha = 1.0;
    s.through = 0.4 * vertexColor.a;
    s.rim = 0.0;
}
#endif
