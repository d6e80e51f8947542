// The standard material: colour, texture and vertex colours, with lighting.
uniform float _Gloss;
uniform vec4 _Emission;

void surface(inout Surface s) {
    vec4 texel = mainTexture();
    s.color *= texel.rgb;
    s.alpha *= texel.a * vertexColor.a;
    s.gloss = _Gloss;
    s.glow = _Emission.rgb;
}
