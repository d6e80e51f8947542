// Averages a wide area, for a smaller copy of the image.
vec4 picture(vec2 uv)
{
    vec2 apart = 2.0 / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    for (int x = -3; x <= 3; x++)
        for (int y = -3; y <= 3; y++)
            sum += texture(_MainTex, uv + vec2(x, y) * apart);
    return sum / 49.0;
}
