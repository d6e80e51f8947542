// Marks what moves like PixelMovement, but with what is known from pictures with another number of pixels.
uniform sampler2D Movement;  // in blocks of 8 x 8 of their pixels. Green: for how long nothing has changed there
uniform sampler2D Collected; // what the window shows

// Whether something has come here since, or gone: a colour that the window does not show here or beside it. Small spots do not count, because
// they look different with another number of pixels.
bool isNew(vec2 uv) {
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 now = vec3(0), low = vec3(1), high = vec3(0);
    for (int i = 0; i < 4; i++)
        now += textureLod(_MainTex, uv + (vec2(i % 2, i / 2) - 0.5) * pixel, 0.0).rgb / 4.0;
    for (int i = 0; i < 9; i++) {
        vec3 shown = textureLod(Collected, uv + (vec2(i % 3, i / 3) - 1.0) * pixel, 0.0).rgb;
        low = min(low, shown);
        high = max(high, shown);
    }
    return dot(max(max(low - now, now - high), 0.0), vec3(1)) > 0.18;
}

vec4 picture(vec2 uv) {
    vec4 now = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0), block = textureLod(Movement, uv, 0.0);
    float particle = (1.0 - now.a) * 8.0;
    if (isNew(uv))
        return vec4(now.rgb, 1);
    return vec4(now.rgb, particle == 0.0 && block.g > 0.3 ? 0.0 : 0.25 + 0.75 * min(max(block.r, particle), 1.0));
}
