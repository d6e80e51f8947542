// A footprint on the floor, which dissolves in blots as "_Level" increases from 0 to 1.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
// Above the floor and above an actor's flat shadow.
void vertex(inout Corner c) { c.position.y += 0.008; }
#else
uniform float _Level;

void surface(inout Surface s) {
    vec4 texel = mainTexture();
    s.color = texel.rgb;
    s.alpha = texel.a * smoothstep(0.0, 0.2, noise(worldPosition.xz * 30.0) * 0.8 + 0.2 - _Level);
}
#endif
