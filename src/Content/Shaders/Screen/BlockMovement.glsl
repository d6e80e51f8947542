// How quickly something moves in each block of 8 x 8 pixels, from 0 to 1. Slow movements change only pixels at edges, fast ones whole areas.
// Light changes the whole block alike. It counts only if it changes as much as a flash does.
uniform sampler2D Before; // an earlier picture

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), corner = floor(gl_FragCoord.xy) * 8.0;
    vec3 sum = vec3(0), squares = vec3(0);
    for (int x = 1; x < 8; x += 2) {
        for (int y = 1; y < 8; y += 2) {
            // Between four pixels, so that it reads their average.
            vec2 at = (corner + vec2(x, y)) / size;
            vec3 change = textureLod(_MainTex, at, 0.0).rgb - textureLod(Before, at, 0.0).rgb;
            sum += change;
            squares += change * change;
        }
    }
    vec3 mean = sum / 16.0;
    float deviation = sqrt(max(dot(squares / 16.0 - mean * mean, vec3(1)), 0.0));
    return vec4(clamp(max(deviation * 8.5, length(mean) * 8.0) - 1.0, 0.0, 1.0));
}
