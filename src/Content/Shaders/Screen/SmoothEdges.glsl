// Anti-aliasing without multisampling: finds the direction of an edge, and blurs along it.
#ifdef VIGNETTE
#include Vignette
#endif
#include AlongEdge

uniform float _Sharpness; // of what will be enlarged, otherwise 0

// Alpha counts too, for the edges of dark figures on a transparent texture. In the window's picture, it only marks what moves by itself.
uniform float _AlphaWeight = 1;

float luma(vec4 color) { return color.g + _AlphaWeight * color.a; }

vec4 picture(vec2 uv) {
    ivec2 size = textureSize(_MainTex, 0);
    ivec2 low = max(ivec2(gl_FragCoord.xy) - 1, 0), high = min(ivec2(gl_FragCoord.xy) + 1, size - 1);
    vec4 a = texelFetch(_MainTex, low, 0), b = texelFetch(_MainTex, ivec2(high.x, low.y), 0);
    vec4 c = texelFetch(_MainTex, ivec2(low.x, high.y), 0), d = texelFetch(_MainTex, high, 0);
    float rising = luma(d) - luma(a), falling = luma(b) - luma(c);
    vec2 along = alongEdge(rising, falling) / vec2(size);
    vec4 color = (textureLod(_MainTex, uv + along, 0.0) + textureLod(_MainTex, uv - along, 0.0)) * 0.5;
    // Strong edges are sharpened less, because that would bring their steps back.
    float sharpness = _Sharpness / (1.0 + 4.0 * max(abs(rising), abs(falling)));
    color.rgb += sharpness * (color.rgb - (a.rgb + b.rgb + c.rgb + d.rgb) * 0.25);
#ifdef VIGNETTE
    color = withVignette(color, uv);
#endif
    return color;
}
