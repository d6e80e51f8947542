// Monsters, animals and swords: flat colours in three tones, and a rim light. The light always comes from the viewer's upper
// left, in the scene's colours. Vertex alpha: 1 is dull, 0.4 wet, 0.2 steel, 0 glows.
#define HAS_VERTEX
#define HAS_EFFECTS
#define IS_CREATURE
#define UNLIT
#include CreatureEffects

#ifdef VERTEX_STAGE
uniform sampler2D _CameraFeed; // a small picture of the surroundings
out vec4 marks;
out vec3 viewNormal;
out vec3 atCorner;
out vec3 mirrored;

void vertex(inout Corner c) {
    marks = inExtra;
    viewNormal = mat3(View) * c.normal;
    // These change slowly, so the corners are enough.
    atCorner = vec3(dot(c.normal, normalize(CameraPosition.xyz - c.position)),
        _Height > 0.0 ? smoothstep(0.0, 0.5, c.local.y / _Height) : 1.0, fogAt(c.position));
    mirrored = textureLod(_CameraFeed, 0.5 + vec2(0.46, -0.46) * normalize(viewNormal).xy, 0.0).rgb;
    // Mainly their hue: dark surroundings would make the blade dull.
    mirrored = mix(mirrored, mirrored / max(max(mirrored.r, mirrored.g), max(mirrored.b, 0.1)), 0.75);
}
#else
#include Cut
in vec4 marks; // occlusion, fold, pattern, belly
in vec3 viewNormal;
in vec3 atCorner; // how far it faces the viewer, height, fog
in vec3 mirrored; // what wet skin and steel reflect here

uniform float _EstimatedBrightness = 0.2; // of the surroundings, for reflections on wet skin and steel
uniform float _Wetness; // of everything that stands in the rain
uniform float _Fur = 0.5;
uniform vec4 _SwordLight = vec4(1);
uniform vec4 _PatternColor;
uniform vec4 _BellyColor;
uniform float _Outline; // above 0 on the map

vec3 withEffects(vec3 color, float lit, float left, float glow) {
#ifdef EFFECTS
    vec3 p = localPosition;
    if (_diffuseBlendAmount > 0.0) {
        float vein = 1.0 - cut(0.022 * _diffuseBlendAmount * (1.0 + 0.4 * sin(Time * 2.2 - p.y * 5.0)), abs(uv.y - 0.5));
        vec3 drained = dot(color, vec3(0.4, 0.45, 0.15)) * vec3(0.62, 0.50, 0.80);
        color = mix(color, mix(drained, CurseColor, vein), _diffuseBlendAmount);
    }
    if (_Burning > 0.0) {
        float heat = uv.y + uv.x * 0.3 + 0.13 * sin(p.y * 11.0 - Time * 8.0 + uv.y * 14.0) - (1.0 - _Burning) * 0.5;
        color = mix(color, color * vec3(0.85, 0.48, 0.34) + vec3(0.16, 0.03, 0), _Burning);
        color = mix(color, vec3(0.90, 0.24, 0.06), cut(0.56, heat));
        color = mix(color, vec3(1.0, 0.58, 0.10), cut(0.63, heat));
        color = mix(color, vec3(1.0, 0.93, 0.55), cut(0.73, heat));
    }
    if (_Amount > 0.0) {
        vec3 ember = _MistHeight > 0.0 ? MistColor : vec3(1.0, 0.50, 0.12);
        color = mix(color * 0.25, color, cut(0.10, left));
        color = mix(ember, color, cut(0.05, left));
        color = mix(vec3(1.0, 0.97, 0.78), color, cut(0.018, left));
    }
#endif
    color = mix(color, mix(vec3(1.0, 0.72, 0.58), vec3(1), lit), hitFlash() * 0.62);
    return mix(color, mix(_FadeColor.rgb, vec3(0.85, 1.0, 0.6), glow * _diffuseBlendAmount), _FadeColor.a);
}

void surface(inout Surface s) {
    vec3 key = min(toScreen(SunColor.rgb * 0.85 + SkyColor.rgb * 0.5), 1.08);
    vec3 shade = toScreen(SkyColor.rgb) * 0.92 + 0.06;
    vec3 n = normalize(viewNormal);
    float toEye = atCorner.x, height = atCorner.y;
    float stuff = vertexColor.a;
    vec3 shine = mix(key, mirrored, 0.7) * (0.8 + _EstimatedBrightness);

    // On the map, figures are small and seen from above, so that dark coats and nights would hide them.
    float onMap = step(0.0001, _Outline);
    key = max(key, vec3(0.74, 0.76, 0.84) * onMap);
    shade = max(shade, vec3(0.46, 0.49, 0.60) * onMap);

    vec3 base = mix(s.color, _PatternColor.rgb, _PatternColor.a * cut(0.5, marks.z));
    base = mix(base, _BellyColor.rgb, _BellyColor.a * cut(0.5, marks.w));
    base += onMap * 0.7 * max(0.34 - dot(base, vec3(0.3, 0.6, 0.1)), 0.0) * (0.6 + base);
    base *= 0.76 + 0.24 * height;

    float facing = dot(n, vec3(-0.62, 0.56, -0.55)) - 0.55 * marks.x + uv.x * (0.06 + 0.4 * _Fur) * stuff;
    float lit = cut(0.2, facing);
    // Light reflected from the ground, so that shaded areas do not look flat.
    float bounce = cut(0.45, dot(n, vec3(0.55, -0.75, -0.2)));
    vec3 shaded = base * shade * (0.92 + 0.14 * bounce + 0.14 * facing) + 0.1 * shade * shade;
    shaded *= 1.0 - 0.3 * cut(0.36, marks.x);
    vec3 seam = mix(vec3(0.98, 0.80, 0.74), vec3(1), cut(0.28, facing));
    vec3 color = mix(shaded, base * key * seam * (1.04 + 0.16 * cut(0.76, facing)), lit * (0.68 + 0.32 * height));
    color += shine * 0.26 * cut(0.93, facing + 0.05 * _Wetness) * max(step(stuff, 0.6), 0.7 * _Wetness);
    color *= 1.0 - 0.55 * cut(0.27, marks.y);

    float slope = max(fwidth(toEye), 1e-4);
    float side = dot(n.xy, vec2(0.85, 0.5));
    float rim;
    if (Picture.x == 0.0) {
        rim = (1.0 - cut(0.40, toEye)) * clamp(7.5 - toEye / slope, 0.0, 1.0) * cut(0.3, side) * step(marks.x, 0.18);
    } else {
        // Where a pixel has one sample, a thin rim with sharp edges would break into dots. So it is wider and soft there, and the thinner, the
        // fainter. Its ends do not depend on slopes, which differ between neighbouring triangles.
        // On the map, figures have so few triangles that a part of it can lie behind their edge.
        rim = clamp(0.20 / slope * (1.0 - 0.6 * onMap) - 0.4, 0.0, 1.0) * clamp(1.9 - 0.25 * toEye / slope, 0.0, 1.0);
        rim *= clamp(0.6 + 0.4 * (0.40 - toEye) / min(slope, 0.15), 0.0, 1.0);
        rim *= clamp(5.0 * (side - 0.3), 0.0, 1.0) * clamp(16.0 * (0.18 - marks.x), 0.0, 1.0);
    }
    vec3 rimColor = mix(min(HorizonColor.rgb * 1.1 + 0.06, 1.0), vec3(1.0, 0.30, 0.12), _WindUp);
    color = mix(color, rimColor * (0.62 + 0.6 * base), rim * (0.4 + 0.5 * height));

#ifndef SKINNED
    // Steel has the colours of its facets. Highlights move along the blade when it rotates.
    float along = fract((localPosition.y + localPosition.x * 1.8) * 1.5 + n.x * 0.9 + n.y * 0.7);
    float glint = cut(0.30, along) - cut(0.39, along) + cut(0.43, along) - cut(0.455, along);
    vec3 steel = s.color * mix(shade * 1.25, key, smoothstep(0.1, 0.8, s.color.g)) * 1.1;
    steel = steel * mix(vec3(1), mirrored, 0.2) + shine * (0.05 + 0.24 * glint);
    steel *= _SwordLight.rgb;
    // The glow covers the edges. In the middle the blade remains steel.
    float glow = _EdgeLight.y * edgeLight(localPosition.y);
    float edge = smoothstep(0.009, 0.013, abs(localPosition.x));
    steel = mix(steel, mix(mix(steel, vec3(1.0, 0.93, 0.68), 0.55), vec3(1.0, 0.66, 0.16), edge), glow);
    steel = mix(steel, vec3(1.0, 0.97, 0.80), _EdgeLight.y * edgeLightHead(localPosition.y));
    color = mix(color, steel, step(stuff, 0.3));
#endif
    color = mix(color, s.color + vec3(0.25, 0.3, 0.25) * cut(0.8, toEye) * 0.9, step(stuff, 0.1));

#ifdef GHOST
    float mist = aboveMist(localPosition);
    float bands = 1.0 - (0.3 * cut(1.0, mist) + 0.35 * cut(0.74, mist) + 0.35 * cut(0.5, mist));
    color = mix(color, MistColor * (0.82 + 0.18 * lit), bands * step(0.1, stuff));
#endif

#ifdef EFFECTS
    float left = remaining(localPosition, uv.y);
    if (left < 0.0)
        discard;
#else
    const float left = 1.0;
#endif
    s.color = mix(withEffects(color, lit, left, step(stuff, 0.1)), FogColor.rgb, atCorner.z);
    s.fog = 0.0;
}
#endif
