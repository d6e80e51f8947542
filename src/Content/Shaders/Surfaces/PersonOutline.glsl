// The outline of a person: a reversed copy of the mesh, moved outwards. With HALO it is wide and has one colour.
#define HAS_VERTEX
#define UNLIT
#define IS_CREATURE
uniform float _Amount;
uniform vec4 _FadeColor = vec4(0);
uniform vec4 _HaloColor = vec4(1);
uniform float _HaloWidth = 0.003; // as a fraction of the image height

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    float pictureHeight = pictureHeightAt(c.position);
#ifdef HALO
    c.position += c.normal * pictureHeight * _HaloWidth;
#else
    float width = min(0.0005 + 0.0011 * pictureHeight, 0.0016 * pictureHeight + 0.0002);
    c.position += c.normal * (max(width, Picture.x * pictureHeight) + Picture.y * pictureHeight);
    // The outline has no holes, so it is hidden as soon as the body begins to burn.
    if (_Amount > 0.0)
        c.position = vec3(0);
#endif
}
#else
void surface(inout Surface s) {
#ifdef HALO
    s.color = _HaloColor.rgb;
    s.fog = 0.0;
#else
    s.color = mix(toScreen(toLight(s.color) * vec3(0.16, 0.09, 0.08) * (0.6 * SkyColor.rgb + 0.4 * SunColor.rgb)), _FadeColor.rgb, _FadeColor.a);
#endif
}
#endif
