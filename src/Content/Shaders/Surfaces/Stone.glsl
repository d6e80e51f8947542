// Outdoor stone, iron and old wood: weathered, with moss on top. A vertex alpha of 0 is a glowing lamp.
void surface(inout Surface s) {
    if (vertexColor.a < 0.1) {
        s.glow = s.color * 1.1;
        return;
    }
    vec4 fine = grain(worldPosition * 14.0), broad = grain(worldPosition * 2.6);
    s.color *= 0.72 + 0.3 * broad.r + 0.28 * fine.g;
    s.normal = normalize(s.normal + (fine.rgb - 0.5) * 0.5 + (broad.gba - 0.5) * 0.35);
    float moss = smoothstep(0.45, 0.85, s.normal.y * 0.7 + broad.b * 0.7) * 0.6;
    s.color = mix(s.color, vec3(0.36, 0.40, 0.20) * (0.7 + 0.6 * fine.r), moss);
    s.rim = 0.12;
}
