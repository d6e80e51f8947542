// The first pictures of a resting camera, or with another number of pixels. What moves is not known yet, so that they add no samples.
uniform sampler2D Collected; // the last picture. Alpha: how many samples each pixel has
uniform sampler2D Movement;  // in its blocks. Green: for how long nothing has changed there
uniform vec4 _Offset;        // of this picture, in its pixels
uniform float _HasCollected; // 0 if it shows another view

vec4 picture(vec2 uv) {
    vec4 between = textureLod(_MainTex, uv + _Offset.xy / vec2(textureSize(_MainTex, 0)), 0.0);
    vec4 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0);
    float difference = dot(abs(between.rgb - old.rgb), vec3(1));
    // The number of pixels has changed. What stood still stays sharp, unless something else has come before it.
    if (_HasCollected > 0.0 && old.a > 0.0 && textureLod(Movement, uv, 0.0).g > 0.3 && difference < 0.6)
        return old;
    // The camera has just begun to rest. Blending hides that the first pictures have different steps.
    return vec4(mix(old.rgb, between.rgb, _HasCollected > 0.0 && difference < 0.3 ? 0.35 : 1.0), 0);
}
