// Adds the samples of one picture of a moving camera to those of the last ones, which are moved to where the same places are now.
uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges. Alpha: the contrast around each pixel, or 0 for what moves by itself
uniform sampler2D Depth;
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement; w: 1 for a slow camera, down to 0 for a fast one
uniform vec4 _LastX;         // columns of the matrix from places in this picture to those in the last one
uniform vec4 _LastY;
uniform vec4 _LastW;
uniform float _Sharpness;    // below 1, the result gets blurred a little in each frame

const float MaxSamples = 3.0;

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), window = vec2(textureSize(Collected, 0));
    vec2 at = uv * size + _Offset.xy;
    vec4 nearest = texelFetch(_MainTex, ivec2(at), 0);
    vec4 between = textureLod(Smooth, at / size, 0.0);
    vec4 place = vec4(uv * 2.0 - 1.0, texelFetch(Depth, ivec2(at), 0).r, 1);
    vec2 last = vec2(dot(place, _LastX), dot(place, _LastY)) / dot(place, _LastW) * 0.5 + 0.5;
    vec4 old = textureLod(Collected, last, 0.0);
    // Reading between pixels blurs, which would add up. Sharpening makes up for it, in each frame for the other direction.
    vec2 along = _Offset.y > 0.0 ? vec2(1, 0) : vec2(0, 1), part = fract(last * window - 0.5);
    vec3 around = textureLod(Collected, last + along / window, 0.0).rgb + textureLod(Collected, last - along / window, 0.0).rgb;
    old.rgb += dot(along, part * (1.0 - part)) * (2.0 * old.rgb - around);
    // The more the old colour differs from those around this pixel, the more likely it belongs to something else. While the camera is slow,
    // hardly anything does.
    float difference = distance(old.rgb, between.rgb) / max(between.a * (1.0 + _Offset.w), 0.0001);
    float count = last == clamp(last, 0.0, 1.0) ? min(old.a * 8.0, MaxSamples) * clamp(1.3 - 1.6 * difference, 0.0, 1.0) : 0.0;
    // What moves by itself, such as a snowflake, has smooth edges. It may be gone in the next picture, so it must not leave samples there.
    float lasting = clamp(1.0 - (1.0 - nearest.a) * 20.0, 0.0, 1.0);
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    float weight = lasting * near.x * near.y, needed = max(weight, 1.0 - count);
    vec3 added = mix(between.rgb, nearest.rgb, weight / max(needed, 0.001));
    vec3 color = mix(old.rgb, added, needed / (count + needed));
    return vec4(mix(between.rgb, color, _Sharpness), lasting * min(count + needed, MaxSamples) / 8.0);
}
