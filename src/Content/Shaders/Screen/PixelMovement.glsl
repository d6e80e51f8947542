// Finds what moves by comparing the picture with an earlier one. Alpha is 0 for what stands still, 0.25 for slow movements and 1 for fast ones.
#include SampleMarks

uniform sampler2D Before;
uniform sampler2D Movement; // in blocks of 8 x 8 pixels
uniform sampler2D Light;    // how much that of the whole picture changes

vec4 picture(vec2 uv) {
    vec4 now = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0);
    vec3 change = abs(now.rgb - texelFetch(Before, ivec2(gl_FragCoord.xy), 0).rgb);
    float fast = textureLod(Movement, gl_FragCoord.xy / (8.0 * vec2(textureSize(Movement, 0))), 0.0).r;
    // Particles, such as rain, are too small to change a whole block. They are marked by a lower alpha.
    fast = max(max(fast, particleIn(now.a)), texelFetch(Light, ivec2(0), 0).r);
    return vec4(now.rgb, change.r + change.g + change.b < 0.02 ? 0.0 : 0.25 + 0.75 * min(fast, 1.0));
}
