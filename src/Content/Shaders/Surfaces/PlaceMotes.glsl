// Particles in a location: dust, fireflies, rain or snow. Each quad has a position in a unit box, repeated around the camera.
#define HAS_VERTEX
#define UNLIT
#define IS_PARTICLE
uniform vec4 _Drift;  // metres per second; w: amplitude of additional movement
uniform vec4 _Shape;  // radius, length in seconds of movement, fraction of the quads in use, twinkling
uniform vec4 _FadeColor = vec4(0);

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    const vec3 Box = vec3(7.0, 5.5, 7.0);
    float own = fract(c.local.x * 91.7 + c.local.z * 37.3);
    vec3 corner = CameraPosition.xyz * vec3(1, 0, 1) + vec3(View[0][2], 0, View[2][2]) * 4.3 - Box * vec3(0.5, 0, 0.5);
    vec3 at = c.local * Box + _Drift.xyz * Time * (0.7 + 0.6 * own) + _Drift.w * sin(Time * vec3(0.7, 0.9, 0.5) + c.local.yzx * 40.0);
    at = corner + mod(at - corner, Box);
    vec3 toEye = CameraPosition.xyz - at;
    vec3 along = normalize(_Drift.xyz);
    vec3 side = normalize(cross(along, toEye));
    float radius = _Shape.x * (0.55 + 0.9 * own) * step(fract(own * 17.0), _Shape.z);
    float halfWidth = radius > 0.0 ? 0.5 * rainWidth(2.0 * radius, at) : 0.0;
    c.position = at + side * c.uv.x * halfWidth + (normalize(cross(toEye, side)) * radius + _Drift.xyz * _Shape.y * sign(radius)) * c.uv.y;
    c.color.a = radius / max(halfWidth, 1e-6) * smoothstep(0.7, 1.6, length(toEye)) * mix(1.0, 0.5 + 0.5 * sin(Time * 1.7 + own * 60.0), _Shape.w);
    // Twinkling dust before the sky would look like stars.
    c.color.a *= mix(1.0, smoothstep(-0.02, 0.12, toEye.y / length(toEye)), step(0.5, _Shape.w));
}
#else
void surface(inout Surface s) {
    s.color = _Color.rgb;
    s.alpha = _Color.a * vertexColor.a * (1.0 - smoothstep(0.45, 1.0, length(uv))) * (1.0 - _FadeColor.a);
    s.fog = 0.0;
}
#endif
