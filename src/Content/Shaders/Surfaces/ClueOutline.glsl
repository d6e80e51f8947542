// The pulsing outline of a clue: a reversed copy of its mesh, moved outwards. Not drawn without a colour.
#define HAS_VERTEX
#define UNLIT
uniform vec4 _OutlineColor = vec4(0);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    float away = distance(c.position, CameraPosition.xyz);
    float pictureHeight = pictureHeightAt(c.position);
    c.position += c.normal * (away * (0.0058 + 0.0016 * sin(Time * 2.6)) + Picture.y * pictureHeight);
    // The outline of a flat object would be below the ground.
    c.position.y = max(c.position.y, c.origin.y + 0.006);
    if (_OutlineColor.a == 0.0)
        c.position = vec3(0);
}
#else
void surface(inout Surface s) {
    s.color = _OutlineColor.rgb * (1.05 + 0.12 * sin(Time * 2.6));
    s.fog = 0.0;
}
#endif
