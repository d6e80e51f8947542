// Adds the samples of one picture of a resting camera to those of the last ones. Alpha is the number of samples that a pixel has, as a part of 8.
uniform sampler2D Collected; // the result so far
uniform sampler2D Smooth;    // this picture with smooth edges; alpha: how quickly something moves
uniform vec4 _Offset;        // of this picture, in its pixels; z: its enlargement

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 at = uv * size + _Offset.xy;
    vec3 nearest = texelFetch(_MainTex, ivec2(at), 0).rgb;
    vec4 between = textureLod(Smooth, at / size, 0.0);
    vec4 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0);
    float count = old.a * 8.0;
    // What moves slowly collects samples too, but forgets them sooner. What moves quickly is shown as it is.
    float moving = min(between.a * 4.0, 1.0), fast = clamp(between.a * 4.0 - 1.2, 0.0, 1.0);
    count = min(count, 6.0 - 5.0 * moving);
    vec2 near = max(1.0 - abs(fract(at) - 0.5) * _Offset.z, 0.0);
    float weight = near.x * near.y, least = max(max(weight, 0.3 * moving), 1.0 - count);
    vec3 added = mix(between.rgb, nearest, weight / max(least, 0.001));
    vec3 color = mix(mix(old.rgb, added, least / (count + least)), between.rgb, fast);
    // Varies the rounding, which would otherwise keep slow changes of the light from being added.
    float rounding = fract(52.98 * fract(dot(gl_FragCoord.xy + _Offset.xy * 64.0, vec2(0.0671, 0.0058)))) - 0.5;
    return vec4(color + rounding / 255.0, min(count + least, 6.0) * (1.0 - fast) / 8.0);
}
