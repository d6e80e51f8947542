// Colour and texture without lighting.
void surface(inout Surface s) {
    vec4 texel = mainTexture();
    s.color *= texel.rgb;
    s.alpha *= texel.a * vertexColor.a;
    s.lit = 0.0;
}
