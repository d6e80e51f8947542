// The first pictures of a resting camera. What moves in them is not known yet, so that they add no samples.
uniform sampler2D Collected; // the last picture
uniform sampler2D Smooth;    // this one with smooth edges
uniform vec4 _Offset;        // of this picture, in its pixels
uniform float _HasCollected; // 0 if the last picture shows another view

vec4 picture(vec2 uv) {
    vec3 between = textureLod(Smooth, uv + _Offset.xy / vec2(textureSize(Smooth, 0)), 0.0).rgb;
    vec3 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0).rgb;
    // Blending hides that these pictures have different steps.
    float difference = dot(abs(between - old), vec3(1));
    return vec4(mix(old, between, _HasCollected > 0.0 ? mix(0.35, 1.0, smoothstep(0.1, 0.4, difference)) : 1.0), 0);
}
