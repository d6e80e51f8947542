// Marks what moves like PixelMovement, but with what is known from pictures with another number of pixels.
#include SampleMarks

uniform sampler2D Movement;  // in blocks of 8 x 8 of their pixels. Green: for how long nothing has changed there
uniform sampler2D Changes;   // how much this picture differs from what the window shows, in blocks of 8 x 8 of its own pixels

vec4 picture(vec2 uv) {
    vec4 now = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0), block = textureLod(Movement, uv, 0.0);
    float particle = particleIn(now.a), changed = textureLod(Changes, gl_FragCoord.xy / (8.0 * vec2(textureSize(Changes, 0))), 0.0).r;
    if (particle == 0.0 && block.g > 0.3 && changed == 0.0)
        return vec4(now.rgb, 0);
    return vec4(now.rgb, 0.25 + 0.75 * min(max(max(block.r, changed), particle), 1.0));
}
