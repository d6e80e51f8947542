// Leaves, flowers and bark at life size. A vertex alpha of 0 is bark, about 0.6 glows.
#define HAS_VERTEX
#define KEEPS_NORMAL
uniform float _WindStrength = 1.0;
uniform float _Outline;         // strength of the highlight, mainly at the edges
uniform vec4 _OutlineColor = vec4(1);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    float height = max(c.position.y - c.origin.y, 0.0);
    float gust = noise(c.origin.xz * 0.1 + vec2(Time * 0.5, Time * 0.2)) - 0.3;
    float flutter = sin(Time * 2.6 + c.position.x * 2.0 + c.position.z * 1.3) * 0.3 * c.color.a;
    c.position.xyz += vec3(0.8, -0.1, 0.4) * (gust + flutter) * _WindStrength * min(height, 6.0) * 0.022;
}
#else
void surface(inout Surface s) {
    if (vertexColor.a < 0.5) {
        s.color *= 0.65 + 0.6 * grain(localPosition * vec3(60.0, 9.0, 60.0)).r;
        s.rim = 0.1;
        return;
    }
    s.color *= 0.8 + 0.4 * grain(worldPosition * 1.7).g;
    s.color *= mix(0.7, 1.08, smoothstep(-0.7, 0.8, s.normal.y));
    if (vertexColor.a < 0.75)
        s.glow = s.color * 0.8;
    if (_Outline > 0.0)
        s.glow += _OutlineColor.rgb * pow(_Outline * 20.0, 0.3) * (0.2 + 0.6 * pow(1.0 - abs(dot(s.normal, normalize(CameraPosition.xyz - worldPosition))), 2.0));
    s.through = 0.45;
    s.rim = 0.1;
}
#endif
