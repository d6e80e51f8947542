// Ribbons that face the camera. The normal contains direction and half width.
#define HAS_VERTEX
#define KEEPS_NORMAL
#define UNLIT
uniform float _Softness = 0.5;

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    vec3 along = inNormal;
    float width = length(along);
    vec3 toEye = CameraPosition.xyz - c.position;
    c.position += normalize(cross(along, toEye)) * width * (inUv.x * 2.0 - 1.0);
    c.normal = normalize(toEye);
}
#else
void surface(inout Surface s) {
    s.color *= mainTexture().rgb;
    float edge = 1.0 - abs(uv.x * 2.0 - 1.0);
    s.alpha = vertexColor.a * _Color.a * smoothstep(0.0, max(_Softness, 0.01), edge) * mainTexture().a;
}
#endif
