in vec3 worldPosition;
in vec3 localPosition;
in vec3 worldNormal;
in vec2 uv;
in vec4 vertexColor;

out vec4 result;

uniform sampler2DShadow SunShadow;
uniform float ReceivesShadow;

uniform vec4 _Color = vec4(1);
uniform sampler2D _MainTex;
uniform vec4 _MainTexArea = vec4(1, 1, 0, 0);
uniform float _Cutoff = 0.5;

// What a shader says about a spot of its surface. Colours as the eye reads them.
struct Surface {
    vec3 color;
    float alpha;
    vec3 normal;
    vec3 glow;      // light of its own
    float gloss;    // 0 dull to 1 wet or polished
    float rim;      // how much sky catches its edge
    float lit;      // 0 = shows its colour as it is
    float through;  // light that shines through, as through leaves
    float blood;    // warmth where light and shade meet, as on skin
    float fog;      // 1 = fades in the haze as everything does
};

vec4 mainTexture() { return texture(_MainTex, uv * _MainTexArea.xy + _MainTexArea.zw); }

#ifdef PLANE_CLIPPING
uniform vec4 _Plane;                    // what lies above it is cut away
uniform float _BackfaceTexInfluence = 1.0;
uniform vec4 _BackfaceColor = vec4(0, 0, 0, 1);
#endif
