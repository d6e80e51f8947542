// Colour grading with a lookup texture of 32 squares, and interpolation between them.
uniform sampler2D _gradeTex;

vec3 square(vec3 c, float blue) {
    return texture(_gradeTex, vec2((blue * 32.0 + 0.5 + c.r * 31.0) / 1024.0, (0.5 + c.g * 31.0) / 32.0)).rgb;
}

vec3 graded(vec3 color) {
    vec3 c = clamp(color, 0.0, 1.0);
    float blue = c.b * 31.0, low = floor(blue);
    return mix(square(c, low), square(c, min(low + 1.0, 31.0)), blue - low);
}

// The same for colours that are premultiplied with alpha.
vec4 gradedFigure(vec4 figure) { return vec4(graded(figure.rgb / max(figure.a, 0.004)) * figure.a, figure.a); }
