// Adds monsters and people to the finished map. Their colours are premultiplied with alpha.
#ifdef GRADED
#include Grading
#endif
#include AlongEdge

uniform sampler2D Figures;

float luma(vec4 color) { return color.g + color.a; }

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(Figures, 0));
    ivec2 low = ivec2(uv * size) - 1, high = low + 2;
    float rising = luma(texelFetch(Figures, high, 0)) - luma(texelFetch(Figures, low, 0));
    float falling = luma(texelFetch(Figures, ivec2(high.x, low.y), 0)) - luma(texelFetch(Figures, ivec2(low.x, high.y), 0));
    vec2 along = alongEdge(rising, falling) / size;
    vec4 figure = 0.5 * (textureLod(Figures, uv + along, 0.0) + textureLod(Figures, uv - along, 0.0));
#ifdef GRADED
    figure = gradedFigure(figure);
#endif
    return vec4(textureLod(_MainTex, uv, 0.0).rgb * (1.0 - figure.a) + figure.rgb, 1);
}
