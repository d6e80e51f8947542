// Applies a lookup texture of 32 squares, with interpolation between them.
uniform sampler2D _gradeTex;
uniform float _Amount = 1;

vec3 square(vec3 c, float blue) {
    return texture(_gradeTex, vec2((blue * 32.0 + 0.5 + c.r * 31.0) / 1024.0, (0.5 + c.g * 31.0) / 32.0)).rgb;
}

vec4 picture(vec2 uv) {
    vec4 here = texture(_MainTex, uv);
    vec3 c = clamp(here.rgb, 0.0, 1.0);
    float blue = c.b * 31.0, low = floor(blue);
    vec3 graded = mix(square(c, low), square(c, min(low + 1.0, 31.0)), blue - low);
    return vec4(mix(here.rgb, graded, _Amount), here.a);
}
