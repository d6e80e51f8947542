// Small thrown objects: three tones and a dark rim, lit from the viewer's upper left in every location.
#define UNLIT
void surface(inout Surface s) {
    vec3 normal = normalize(s.normal);
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
    vec3 light = normalize(toEye * 0.6 + vec3(0.0, 0.6, 0.0) - cross(toEye, vec3(0.0, 1.0, 0.0)) * 0.55);
    float facing = dot(normal, light);
    vec3 tone = mix(vec3(0.42, 0.42, 0.58), vec3(1.0, 0.95, 0.86), smoothstep(0.2, 0.27, facing));
    s.color *= tone * (1.0 + 0.35 * smoothstep(0.86, 0.9, facing));
    s.color *= mix(0.15, 1.0, smoothstep(0.2, 0.32, dot(normal, toEye)));
}
