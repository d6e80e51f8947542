// Smooths the edges of figures that are laid over the finished map. Their colours are premultiplied with alpha.
#ifdef GRADED
#include Grading
#endif
#include AlongEdge

float luma(vec4 color) { return color.g + color.a; }

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    ivec2 low = ivec2(uv * size) - 1, high = low + 2;
    float rising = luma(texelFetch(_MainTex, high, 0)) - luma(texelFetch(_MainTex, low, 0));
    float falling = luma(texelFetch(_MainTex, ivec2(high.x, low.y), 0)) - luma(texelFetch(_MainTex, ivec2(low.x, high.y), 0));
    vec2 along = alongEdge(rising, falling) / size;
    vec4 figure = 0.5 * (textureLod(_MainTex, uv + along, 0.0) + textureLod(_MainTex, uv - along, 0.0));
#ifdef GRADED
    figure = gradedFigure(figure);
#endif
    return figure;
}
