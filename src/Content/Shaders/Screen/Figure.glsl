// Adds the player's figure to the finished picture, if that has been graded. Its colours are premultiplied with alpha.
#include Grading

vec4 picture(vec2 uv) {
    return gradedFigure(texture(_MainTex, uv));
}
