// Applies colour grading.
#include Grading

vec4 picture(vec2 uv) {
    vec4 here = texture(_MainTex, uv);
    return vec4(graded(here.rgb), here.a);
}
