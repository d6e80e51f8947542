// Houses in senses mode: dark, with lighter roofs and a cold light around the base.
#define UNLIT
void surface(inout Surface s) {
    float up = smoothstep(0.2, 0.9, s.normal.y);
    float flow = noise(worldPosition.xz * 0.025 + vec2(Time * 0.1, 0));
    s.color = mix(vec3(0.13, 0.16, 0.22), vec3(0.24, 0.29, 0.37), up);
    s.color += vec3(0.10, 0.16, 0.20) * smoothstep(0.5, 0.75, flow) * up;
    float foot = 1.0 - smoothstep(0.0, 4.0, worldPosition.y);
    s.color += vec3(0.16, 0.30, 0.36) * foot * foot * (1.0 - up);
    s.fog = 0.6;
}
