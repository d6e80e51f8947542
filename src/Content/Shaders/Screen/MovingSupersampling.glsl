// Adds the samples of one picture of a moving camera to those of the last ones, which are moved to where the same places are now. Alpha is the
// number of samples that a pixel has, as a part of 8.
#include SampleMarks

uniform sampler2D Collected;   // the result so far, with its upper row first
uniform sampler2D LastSamples; // where to find it. See LastSamples.glsl
uniform sampler2D Smooth;      // this picture with smooth edges
#ifdef RELIT
uniform sampler2D NewLight;    // how to change the result so far, because the light has changed. See Relighting.glsl
#endif
uniform vec4 _Offset;          // of this picture, in its pixels; z: its enlargement

// With more, small errors of the movement would add up to a softer picture.
const float MaxSamples = 2.0;

// What a smooth colour counts for, at most. What has just appeared gets sharp only after some pictures, because its first samples would be
// seen as dots.
const float SmoothSamples = 0.3;

// The result so far, at a place between pixels. The mean of the nearest four would be blurred, more so after each picture. So those around them
// count too, with a weight below 0.
vec4 collected(vec2 uv) {
    ivec2 size = textureSize(Collected, 0);
    vec2 at = vec2(uv.x, 1.0 - uv.y) * vec2(size) - 0.5, part = fract(at), first = at - part;
    // In each direction, the weights of the pixel before the two nearest ones, of the one after them, and of both.
    vec2 bend = -0.23 * part * (1.0 - part), low = bend * (2.0 - part), high = bend * (1.0 + part), both = 1.0 - low - high;
    ivec2 nearest = ivec2(at + 0.5), before = max(ivec2(first) - 1, 0), after = min(ivec2(first) + 2, size - 1);
    vec3 left = texelFetch(Collected, ivec2(before.x, nearest.y), 0).rgb, right = texelFetch(Collected, ivec2(after.x, nearest.y), 0).rgb;
    vec3 below = texelFetch(Collected, ivec2(nearest.x, before.y), 0).rgb, above = texelFetch(Collected, ivec2(nearest.x, after.y), 0).rgb;
    vec4 middle = textureLod(Collected, (first + 0.5 + (part + low - 2.0 * high) / both) / vec2(size), 0.0);
    vec3 around = both.y * (low.x * left + high.x * right) + both.x * (low.y * below + high.y * above);
    return vec4(middle.rgb * (1.0 - dot(low + high, both.yx)) + around, middle.a);
}

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), at = uv * size + _Offset.xy;
    vec4 nearest = texelFetch(_MainTex, ivec2(at), 0);
    vec4 smoothed = textureLod(Smooth, at / size, 0.0);
    vec3 between = smoothed.rgb, known = texelFetch(LastSamples, ivec2(at), 0).xyz;
    vec2 last = uv + known.xy;
    // What is transparent, such as a snowflake, may be gone in the next picture, so it must not leave samples there. Around the thin circle of the
    // player's reach, which moves with them, the pixels beside it count too. Otherwise, it would be broken into dashes.
    float lasting = standsStill(min(nearest.a, smoothed.a));
    vec4 old = collected(last);
#ifdef RELIT
    vec4 light = textureLod(NewLight, at / (8.0 * vec2(textureSize(NewLight, 0))), 0.0);
    old.rgb = clamp(old.rgb * light.a + light.rgb, 0.0, 1.0);
#endif
    float difference = distance(old.rgb, between) / max(known.z, 0.0001);
    float count = last == clamp(last, 0.0, 1.0) ? min(old.a * 8.0, MaxSamples) * clamp(1.3 - 0.8 * difference, 0.0, 1.0) * lasting : 0.0;
    // The samples of the four offsets are half a pixel apart. Each must reach the next one, however much the picture is enlarged.
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * min(_Offset.z, 2.0), 0.0);
    // Without old samples, a pixel gets the smooth colour, because single new ones would be seen as dots.
    float weight = lasting * near.x * near.y * min(count, 1.0), needed = max(weight, 1.0 - count);
    // Exaggerated, because the nearest sample can be a pixel away, which blurs.
    vec3 added = between * needed + 1.3 * weight * (nearest.rgb - between);
    vec3 color = (old.rgb * count + added) / (count + needed);
    return vec4(color, lasting * min(count + max(weight, min(needed, SmoothSamples)), MaxSamples) / 8.0);
}
