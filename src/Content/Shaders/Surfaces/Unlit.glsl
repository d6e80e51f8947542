// Colour and texture without lighting.
#define UNLIT
void surface(inout Surface s) {
    vec4 texel = mainTexture();
    s.color *= texel.rgb;
    s.alpha *= texel.a * vertexColor.a;
}
