in vec3 worldPosition;
in vec3 localPosition;
in vec3 worldNormal;
in vec2 uv;
in vec4 vertexColor;

#ifdef MARKS
layout(location = 0, index = 0) out vec4 result;
layout(location = 0, index = 1) out vec4 mark; // alpha: how much to lower that of the window's picture, where this is transparent
#else
out vec4 result;
#endif

uniform sampler2DShadow SunShadow;
uniform float ReceivesShadow;

uniform vec4 _Color = vec4(1);
uniform sampler2D _MainTex;
uniform vec4 _MainTexArea = vec4(1, 1, 0, 0);
const float Cutoff = 0.5;

#include Patterns
#ifdef GRADED
#include Grading
#endif
#include SampleMarks

// Properties of a point of the surface. Colours are gamma-encoded. With UNLIT, the colour is shown without lighting.
struct Surface {
    vec3 color;
    float alpha;
    vec3 normal;
    vec3 glow;      // emitted light
    float gloss;    // 0 is dull, 1 is wet or polished
    float rim;      // light of the sky at the edges
    float through;  // light that passes through, for leaves
    float blood;    // red tint between light and shadow, for skin
    float fog;      // effect of fog; 1 is normal
};

// Returns the light of lanterns and fires. The loop checks its condition last: otherwise a software driver needs several times as long.
vec3 pointLight(vec3 normal) {
    vec3 light = vec3(0);
    if (FogRange.w <= 0.0)
        return light;
    int i = 0;
    do {
        vec3 way = LightPositions[i].xyz - worldPosition;
        float near = max(1.0 - length(way) / LightPositions[i].w, 0.0);
        light += LightColors[i].rgb * near * near * (dot(normalize(way), normal) * 0.5 + 0.5);
        i++;
    } while (i < int(FogRange.w));
    return light;
}

vec4 mainTexture() { return texture(_MainTex, uv * _MainTexArea.xy + _MainTexArea.zw); }

#ifdef PLANE_CLIPPING
uniform vec4 _Plane;                    // everything above it is clipped
uniform float _BackfaceTexInfluence = 1.0;
uniform vec4 _BackfaceColor = vec4(0, 0, 0, 1);
#endif
