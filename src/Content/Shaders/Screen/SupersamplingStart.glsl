// The first pictures of a resting camera. What moves in them is not known yet, so they are blended with smooth edges. Together, they count as
// some of the samples that Supersampling.glsl adds later. Otherwise, its first one would be seen alone, with steps at all edges.
#include SampleMarks

uniform sampler2D Collected; // the last picture
uniform sampler2D Smooth;    // this one with smooth edges
uniform vec4 _Offset;        // of this picture, in its pixels
uniform float _HasCollected; // 0 if the last picture shows another view

const float Samples = 2.0;

vec4 picture(vec2 uv) {
    vec4 between = textureLod(Smooth, uv + _Offset.xy / vec2(textureSize(Smooth, 0)), 0.0);
    vec4 old = texelFetch(Collected, ivec2(gl_FragCoord.xy), 0);
    // Blending hides that these pictures have different steps. Where the last one had a particle, such as rain, nothing of it must remain.
    float difference = dot(abs(between.rgb - old.rgb), vec3(1)), known = _HasCollected * min(old.a * 8.0 / Samples, 1.0);
    vec3 color = mix(between.rgb, old.rgb, 0.65 * known * (1.0 - smoothstep(0.1, 0.4, difference)));
    return vec4(color, Samples * (1.0 - min(particleIn(between.a), 1.0)) / 8.0);
}
