// Additive light: halos of lamps (glow 1) and beams of sunlight (glow 0). Fans as in PlaceProp; the vertex alpha is the strength.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
out float isLamp;

void vertex(inout Corner c) {
    vec2 ahead = normalize(c.position.xz - CameraPosition.xz + 1e-4);
    isLamp = inExtra.z;
    c.color.a *= 0.85 + 0.15 * sin(Time * mix(0.6, 7.0, isLamp) + c.position.z * 3.0);
    c.position += vec3(ahead.y, 0, -ahead.x) * c.uv.x + vec3(0, c.uv.y, 0);
    c.position -= normalize(c.position - CameraPosition.xyz) * inExtra.w;
}
#else
#include Place
in float isLamp;
uniform vec4 _PlaceSky;

void surface(inout Surface s) {
    s.alpha = mix(vertexColor.a * _PlaceSky.z, vertexColor.a * vertexColor.a * _PlaceWeather.w, isLamp) * (1.0 - _FadeColor.a);
    showAsItIs(s, mix(_PlaceGlow.rgb, LampColor, isLamp));
}
#endif
