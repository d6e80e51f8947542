// Anti-aliasing without multisampling: finds the direction of an edge, and blurs along it. Also adds the vignette.
#include Vignette

// Alpha counts too, for the edges of dark figures on a transparent texture.
float lumaAt(ivec2 pixel) { vec2 texel = texelFetch(_MainTex, pixel, 0).ga; return texel.x + texel.y; }

vec4 picture(vec2 uv) {
    ivec2 size = textureSize(_MainTex, 0);
    ivec2 low = max(ivec2(gl_FragCoord.xy) - 1, 0), high = min(ivec2(gl_FragCoord.xy) + 1, size - 1);
    float rising = lumaAt(high) - lumaAt(low), falling = lumaAt(ivec2(high.x, low.y)) - lumaAt(ivec2(low.x, high.y));
    vec2 along = vec2(falling - rising, rising + falling);
    // Weak contrasts belong to textures and stay sharp. Almost horizontal or vertical edges have long steps, and are blurred farther.
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.12) * 0.45, -0.75, 0.75) / vec2(size);
    return withVignette((textureLod(_MainTex, uv + along, 0.0) + textureLod(_MainTex, uv - along, 0.0)) * 0.5, uv);
}
