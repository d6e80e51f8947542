// How much the light of the whole picture changes, from 0 to 1, for a target of one pixel. What moves does not count, because it is darker in
// one place and brighter in another.
uniform sampler2D Before; // an earlier picture

vec4 picture(vec2 uv) {
    vec3 sum = vec3(0);
    for (int x = 0; x < 24; x++) {
        for (int y = 0; y < 16; y++) {
            vec2 at = (vec2(x, y) + 0.5) / vec2(24, 16);
            sum += textureLod(_MainTex, at, 0.0).rgb - textureLod(Before, at, 0.0).rgb;
        }
    }
    return vec4(clamp(dot(abs(sum), vec3(1)) / 384.0 * 50.0 - 0.75, 0.0, 1.0));
}
