// The outline of a creature: a reversed copy of its mesh, moved outwards by a fraction of the image height (times uv.x).
// Wind-up, fire and curse change its colour. It is then moved back, so that only the silhouette is visible.
// On the map the line is thin and dark, and has the highlight colour only under the pointer.
#define HAS_VERTEX
#define HAS_EFFECTS
#define IS_CREATURE
#define UNLIT
#include CreatureEffects
uniform float _LineScale = 1.0;
uniform float _Outline;
uniform vec4 _OutlineColor = vec4(0, 0, 0, 1);
uniform float _Pointed;
const vec3 MapInk = vec3(0.07, 0.05, 0.06);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    float marked = step(0.0001, _Outline) * _OutlineColor.a;
    float glowing = max(max(_WindUp, _Burning), max(marked, hitFlash()));
    float edge = _EdgeLight.y * edgeLight(c.local.y);
    vec3 away = c.position - CameraPosition.xyz;
    float pictureHeight = pictureHeightAt(c.position);
    float width = 0.0025 * _LineScale * mix(c.uv.x, 1.0, glowing) * (1.0 + _WindUp + _Burning + 1.3 * edge);
    // Follows the distance on the map, so that the line does not cover small figures.
    float thin = clamp(0.022 * modelScale() / pictureHeight, 0.0010, 0.0022);
    width = mix(width, mix(thin, 0.0020, _Pointed), marked);
    c.position += c.normal * (max(width, Picture.x) + Picture.y) * pictureHeight;
    float tongue = max(sin(c.uv.y * 38.0 + Time * 9.0) * sin(c.local.x * 31.0 - Time * 6.0), 0.0);
    c.position.y += _Burning * tongue * 0.04 * pictureHeight * smoothstep(-0.4, 0.4, c.normal.y);
    c.position += normalize(away) * 0.17 * modelScale() * glowing;

    vec3 ink = 0.1 * c.color.rgb + 0.24 * toScreen(GroundColor.rgb);
    ink = mix(MistColor * 1.1, ink, smoothstep(0.6, 1.0, aboveMist(c.local)));
    ink = mix(ink, CurseColor * 0.3, _diffuseBlendAmount);
    ink = mix(ink, mix(MapInk, _OutlineColor.rgb, _Pointed), marked);
    ink = mix(ink, mix(vec3(0.95, 0.26, 0.06), vec3(1.0, 0.85, 0.3), tongue), _Burning);
    ink = mix(ink, vec3(1.0, 0.50, 0.16), _WindUp);
    ink = mix(ink, vec3(1.0, 0.95, 0.85), hitFlash());
    ink = mix(ink, vec3(1.0, 0.46, 0.08), edge);
    // A cursed player sees black figures, which would have no shape without a bright line.
    ink = mix(ink, mix(_FadeColor.rgb, CurseColor * 0.8, _diffuseBlendAmount), _FadeColor.a);
    c.color = vec4(mix(ink, FogColor.rgb, fogAt(c.position)), 1);
    // Disappears before the skin. Otherwise it would be visible through the holes.
    c.uv.y = remaining(c.local, c.uv.y) - min(_Amount * 2.0, 0.12);
}
#else
void surface(inout Surface s) {
#ifdef EFFECTS
    if (uv.y < 0.0)
        discard;
#endif
    s.color = vertexColor.rgb;
    s.fog = 0.0;
}
#endif
