// Averages a wide area, for a smaller copy of the image.
vec4 picture(vec2 uv)
{
    vec2 apart = 2.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int x = -3; x <= 3; x++)
        for (int y = -3; y <= 3; y++)
            sum += texture(_MainTex, uv + vec2(x, y) * apart).rgb;
    return vec4(sum / 49.0, 1.0);
}
