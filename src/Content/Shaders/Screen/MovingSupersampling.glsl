// Adds the samples of one picture of a moving camera to those of the last ones, which are moved to where the same places are now. Alpha is the
// number of samples that a pixel has, as a part of 8.
#include LastPicture

uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges. Alpha: how much the result so far may differ. See SampleTolerance.glsl
uniform sampler2D Depth;
#ifdef RELIT
uniform sampler2D NewLight;  // how to change the result so far, because the light has changed. See Relighting.glsl
#endif
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement; w: how sharp the result may be, from 0 to 1

// With more, small errors of the movement would add up to a softer picture.
const float MaxSamples = 2.0;

// The result so far, at a place between pixels. The mean of the nearest four would be blurred, more so after each picture. So those around them
// count too, with a weight below 0.
vec4 collected(vec2 uv) {
    vec2 texel = 1.0 / vec2(textureSize(Collected, 0)), at = uv / texel - 0.5, part = fract(at), first = at - part + 0.5;
    // In each direction, the weights of the pixel before the two nearest ones, of the one after them, and of both.
    vec2 bend = -0.23 * part * (1.0 - part), low = bend * (2.0 - part), high = bend * (1.0 + part), both = 1.0 - low - high;
    vec2 before = (first - 1.0) * texel, near = (first + (part + low - 2.0 * high) / both) * texel, after = (first + 2.0) * texel;
    vec3 left = textureLod(Collected, vec2(before.x, near.y), 0.0).rgb, right = textureLod(Collected, vec2(after.x, near.y), 0.0).rgb;
    vec3 below = textureLod(Collected, vec2(near.x, before.y), 0.0).rgb, above = textureLod(Collected, vec2(near.x, after.y), 0.0).rgb;
    vec4 middle = textureLod(Collected, near, 0.0);
    vec3 around = both.y * (low.x * left + high.x * right) + both.x * (low.y * below + high.y * above);
    return vec4(middle.rgb * (1.0 - dot(low + high, both.yx)) + around, middle.a);
}

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), at = uv * size + _Offset.xy;
    vec4 nearest = texelFetch(_MainTex, ivec2(at), 0);
    vec4 between = textureLod(Smooth, at / size, 0.0);
    vec4 before = inLast(vec4(uv, texelFetch(Depth, ivec2(at), 0).r, 1), nearest.a);
    vec2 last = before.xy / before.w;
    float moving = movesByItself(nearest.a) ? 1.0 : 0.0;
    // What else is transparent, such as a snowflake, may be gone in the next picture, so it must not leave samples there.
    float lasting = max(moving, standsStill(nearest.a));
    vec4 old = collected(last);
#ifdef RELIT
    vec4 light = textureLod(NewLight, at / (8.0 * vec2(textureSize(NewLight, 0))), 0.0);
    old.rgb = clamp(old.rgb * light.a + light.rgb, 0.0, 1.0);
#endif
    float difference = distance(old.rgb, between.rgb) / max(between.a, 0.0001);
    float count = last == clamp(last, 0.0, 1.0) ? min(old.a * 8.0, MaxSamples * _Offset.w) * clamp(1.3 - 0.8 * difference, 0.0, 1.0) : 0.0;
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    // Without old samples, a pixel gets the smooth colour, because single new ones would be seen as dots.
    float weight = lasting * _Offset.w * near.x * near.y * min(count, 1.0), needed = max(max(weight, 0.4 * moving), 1.0 - count);
    // Exaggerated, because the nearest sample can be a pixel away, which blurs.
    vec3 added = between.rgb * needed + 1.3 * weight * (nearest.rgb - between.rgb);
    vec3 color = (old.rgb * count + added) / (count + needed);
    return vec4(color, lasting * min(count + needed, MaxSamples) / 8.0);
}
