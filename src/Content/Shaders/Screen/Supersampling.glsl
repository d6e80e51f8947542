// Adds the samples of one picture of a resting camera to those of the last ones. Alpha is the number of samples that a pixel has, as a part of 8.
uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges
uniform sampler2D Before;    // the same of the picture that was last drawn with this offset
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement; w: below 1 if Before is missing, 0 if Collected is

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 at = uv * size + _Offset.xy;
    vec3 nearest = texelFetch(_MainTex, ivec2(at), 0).rgb;
    vec3 between = textureLod(Smooth, at / size, 0.0).rgb;
    vec3 change = abs(between - textureLod(Before, at / size, 0.0).rgb);
    vec4 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0);
    // What moves slowly changes a pixel by about as much as its neighbours differ. More than that belongs to something fast, such as an arm or
    // rain. Blending it would show it twice, or too faintly.
    vec3 slow = 2.0 * min(fwidth(between), fwidth(old.rgb)) + 0.02;
    float count = old.a * 8.0;
    float difference = dot(abs(between - old.rgb), vec3(1));
    // The number of pixels has just changed. What stood still stays sharp, unless something else has come before it.
    if (_Offset.w == 0.5 && count > 0.0 && difference < 0.6)
        return old;
    // The camera has just begun to rest. More blending hides that the first pictures have different steps.
    if (_Offset.w == 0.5 && difference < 0.3)
        return vec4(mix(old.rgb, between, 0.35), 0);
    // What moves is blended with the last frame, which smooths its edges.
    if (_Offset.w < 1.0 || change.r + change.g + change.b > 0.02)
        return vec4(between + (_Offset.w == 0.0 ? 0.0 : 0.3) * clamp(old.rgb - between, -slow, slow), 0);
    if (count == 0.0)
        return vec4(between, 1.0 / 8.0);
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    float weight = near.x * near.y;
    // Varies the rounding, which would otherwise keep slow changes of the light from being added.
    float rounding = fract(52.98 * fract(dot(gl_FragCoord.xy + _Offset.xy * 64.0, vec2(0.0671, 0.0058)))) - 0.5;
    return vec4(mix(old.rgb, nearest, weight / (count + weight)) + rounding / 255.0, min(count + weight, 6.0) / 8.0);
}
