// Adds the samples of one picture of a resting camera to those of the last ones. Alpha is the number of samples that a pixel has, as a part of 8.
uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges. Alpha: 0 for what stands still, 0.25 for slow movements, 1 for fast ones
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement; w: another number in each frame

const float MaxSamples = 6.0, MaxMovingSamples = 1.0;

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 at = uv * size + _Offset.xy;
    vec3 nearest = texelFetch(_MainTex, ivec2(at), 0).rgb;
    vec4 between = textureLod(Smooth, at / size, 0.0);
    vec4 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0);
    // What moves slowly collects samples too, but forgets them sooner. What is fast is shown as it is, also at its border, where alpha is between
    // that of both sides.
    float moving = min(between.a * 4.0, 1.0), fast = clamp(between.a * 4.0 - 1.2, 0.0, 1.0);
    float count = min(old.a * 8.0, mix(MaxSamples, MaxMovingSamples, moving));
    // The nearest sample counts less the farther away it is. Pixels that need a new colour at once take the rest from the smooth picture.
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    float weight = near.x * near.y, sum = count + max(max(weight, 0.3 * moving), 1.0 - count);
    vec3 color = between.rgb + (count * (old.rgb - between.rgb) + weight * (nearest - between.rgb)) * ((1.0 - fast) / sum);
    // Varies the rounding, which would otherwise keep small differences for ever.
    float rounding = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)) + _Offset.w) - 0.5;
    return vec4(color + rounding / 255.0, min(sum, MaxSamples) * (1.0 - fast) / 8.0);
}
