// Adds the player's figure to the finished picture, if that has been graded. Its colours are premultiplied with alpha.
#include Grading

vec4 picture(vec2 uv) {
    vec4 here = texture(_MainTex, uv);
    return vec4(graded(here.rgb / max(here.a, 0.004)) * here.a, here.a);
}
