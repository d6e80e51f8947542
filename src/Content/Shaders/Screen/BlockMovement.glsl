// How quickly something moves in each block of 8 x 8 pixels, from 0 to 1. Slow movements change only pixels at edges, which is little compared
// with the differences within the block. Light, which changes all pixels alike, counts only if it changes as much as a flash does.
// Green: for how long nothing at all has changed there or beside it. It stands still from 0.5 on, which takes two seconds.
uniform sampler2D Before;     // an earlier picture
uniform sampler2D LastBlocks; // the last result

float timeWithoutChange() {
    ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(LastBlocks, 0) - 1;
    float time = texelFetch(LastBlocks, at, 0).g + 0.008;
    // If something changes beside it, it is drawn for some pictures, because that may reach it.
    for (int i = 0; i < 9; i++)
        time = min(time, texelFetch(LastBlocks, clamp(at + ivec2(i % 3, i / 3) - 1, ivec2(0), last), 0).g + 0.46);
    return time;
}

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), corner = floor(gl_FragCoord.xy) * 8.0;
    vec3 sum = vec3(0), sumBefore = vec3(0);
    float squares = 0.0, squaresBefore = 0.0, changes = 0.0;
    for (int i = 0; i < 8; i++) {
        // Every second group of four pixels, like the black squares of a chessboard. Between them, it reads their average.
        vec2 at = (corner + vec2(i % 2 * 4 + i / 2 % 2 * 2 + 1, i / 2 * 2 + 1)) / size;
        vec3 now = textureLod(_MainTex, at, 0.0).rgb, before = textureLod(Before, at, 0.0).rgb, change = now - before;
        sum += now / 8.0;
        sumBefore += before / 8.0;
        squares += dot(now, now) / 8.0;
        squaresBefore += dot(before, before) / 8.0;
        changes += dot(change, change) / 8.0;
    }
    vec3 light = sum - sumBefore;
    vec3 deviations = sqrt(max(vec3(changes, squares, squaresBefore)
        - vec3(dot(light, light), dot(sum, sum), dot(sumBefore, sumBefore)), 0.0));
    float movement = deviations.x / ((deviations.y + deviations.z) * 0.5 + 0.04);
    bool isStill = deviations.x < 0.0045 && length(light) < 0.01;
    return vec4(clamp(max(movement * 1.5 - 1.05, length(light) * 8.0 - 1.0), 0.0, 1.0), isStill ? timeWithoutChange() : 0.0, 0, 1);
}
