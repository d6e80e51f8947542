// Where the places of a picture of the moving map are in what MovingSupersampling.glsl has collected. Red and green: how far away, as a part of the
// picture. Blue: how much the colours there may differ, from 0 to 1. The more they differ, the more likely they belong to something else.
#include SampleMarks

uniform sampler2D Depth;
uniform sampler2D LastDepth;
uniform vec4 _Offset;      // of this picture, in its pixels
uniform vec4 _LastX;       // columns of the matrix from positions in this picture to those in the last one
uniform vec4 _LastY;
uniform vec4 _LastZ;
uniform vec4 _LastW;
uniform vec4 _Height;      // from positions in this picture to their height above the ground
uniform vec4 _Up;          // one metre upwards in the last picture
uniform vec4 _LastPicture; // xy: its offset, in its pixels; z: the depth of what is infinitely far away

// Whether a place was visible in the last picture, from 0 to 1. Two pixels decide, because each picture has another offset. `slope` is the
// difference of depth between this pixel and the next ones.
float seenBefore(vec3 last, float slope) {
    ivec2 at = ivec2(last.xy * vec2(textureSize(LastDepth, 0)) + _LastPicture.xy - 0.5);
    vec2 around = vec2(texelFetch(LastDepth, at, 0).r, texelFetch(LastDepth, at + 1, 0).r);
    // What is nearer only because its surface slopes hides nothing. But eaves, which are hardly nearer than their wall, do.
    float away = _LastPicture.z - last.z, nearest = last.z - min(0.003 * away + slope, 0.03 * away);
    return 0.5 * dot(vec2(greaterThan(around, vec2(nearest))), vec2(1));
}

vec4 picture(vec2 uv) {
    ivec2 at = ivec2(gl_FragCoord.xy), low = max(at - 1, 0), high = min(at + 1, textureSize(_MainTex, 0) - 1);
    vec4 now = texelFetch(_MainTex, at, 0);
    vec4 place = vec4(uv - _Offset.xy / vec2(textureSize(_MainTex, 0)), texelFetch(Depth, at, 0).r, 1);
    float height = dot(place, _Height);
    float lowering = loweringOf(now.a);
    vec4 last = vec4(dot(place, _LastX), dot(place, _LastY), dot(place, _LastZ), dot(place, _LastW)) + lowering * height * _Up;
    last.xyz /= last.w;
    float slope = fwidth(place.z);
    // A house that was lowered by more than a mark can tell was somewhere else.
    float seen = abs(lowering) < MaxLowering ? seenBefore(last.xyz, slope) : 0.0;
    vec2 movement = last.xy - place.xy;
    float contrast = max(
        max(length(texelFetch(_MainTex, low, 0).rgb - now.rgb), length(texelFetch(_MainTex, high, 0).rgb - now.rgb)),
        max(length(texelFetch(_MainTex, ivec2(high.x, low.y), 0).rgb - now.rgb),
            length(texelFetch(_MainTex, ivec2(low.x, high.y), 0).rgb - now.rgb)));
    // Where a new storey has appeared, only the colours tell that something else was there.
    contrast *= mayBeNewStorey(now.a) ? 0.3 : 1.0;
    // Small things on the bright ground, such as flowers, are missing in some pictures. Its height is almost 0, compared with the distance.
    float ofGround = clamp(1.0 - 60.0 * abs(height / last.w), 0.0, 1.0);
    return vec4(movement, standsStill(now.a) * seen * max(contrast + 0.015, 0.9 * ofGround * now.g * now.g), 0);
}
