// Adds the samples of one picture of a moving camera to those of the last ones, which are moved to where the same places are now. Alpha is the
// number of samples that a pixel has, as a part of 8.
#include LastPicture

uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges. Alpha: how much the result so far may differ. See SampleTolerance.glsl
uniform sampler2D Depth;
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement; w: how sharp the result may be, from 0 to 1

const float MaxSamples = 3.0;

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), window = vec2(textureSize(Collected, 0)), texel = 1.0 / window;
    vec2 at = uv * size + _Offset.xy;
    vec4 nearest = texelFetch(_MainTex, ivec2(at), 0);
    vec4 between = textureLod(Smooth, at / size, 0.0);
    vec4 before = inLast(vec4(uv, texelFetch(Depth, ivec2(at), 0).r, 1), nearest.a);
    vec2 last = before.xy / before.w;
    // What also moves by itself keeps fewer samples.
    float moving = movesByItself(nearest.a) ? 1.0 : 0.0;
    // What else is transparent, such as a snowflake, may be gone in the next picture, so it must not leave samples there.
    float lasting = max(moving, standsStill(nearest.a));
    vec4 old = textureLod(Collected, last, 0.0);
    // Reading between pixels blurs, which would add up. Sharpening makes up for it. It must not exceed the colours around by much, because that
    // would add up too.
    vec2 part = fract(last * window - 0.5), blur = part - part * part;
    blur *= 1.15 + 11.0 * blur * blur;
    vec3 left = textureLod(Collected, last - vec2(texel.x, 0), 0.0).rgb, right = textureLod(Collected, last + vec2(texel.x, 0), 0.0).rgb;
    vec3 below = textureLod(Collected, last - vec2(0, texel.y), 0.0).rgb, above = textureLod(Collected, last + vec2(0, texel.y), 0.0).rgb;
    old.rgb += 0.5 * (blur.x * (2.0 * old.rgb - left - right) + blur.y * (2.0 * old.rgb - below - above));
    vec3 darkest = min(min(left, right), min(below, above)), brightest = max(max(left, right), max(below, above));
    old.rgb = clamp(old.rgb, darkest - 0.015, brightest + 0.015);
    float difference = distance(old.rgb, between.rgb) / max(between.a, 0.0001);
    float most = (MaxSamples - moving) * _Offset.w;
    float count = last == clamp(last, 0.0, 1.0) ? min(old.a * 8.0, most) * clamp(1.3 - 0.8 * difference, 0.0, 1.0) : 0.0;
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    // Without old samples, a pixel gets the smooth colour, because single new ones would be seen as dots.
    float weight = lasting * _Offset.w * near.x * near.y * min(count, 1.0), needed = max(max(weight, 0.4 * moving), 1.0 - count);
    vec3 color = (old.rgb * count + between.rgb * (needed - weight) + nearest.rgb * weight) / (count + needed);
    return vec4(color, lasting * min(count + needed, MaxSamples) / 8.0);
}
