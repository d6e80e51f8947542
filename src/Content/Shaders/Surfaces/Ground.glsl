// Bare land: patches of earth, moss and dry grass, with small stones.
uniform vec4 _Moss = vec4(0.33, 0.35, 0.17, 1);
uniform vec4 _Dust = vec4(0.55, 0.46, 0.32, 1);

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float broad = noise(p * 0.35) * 0.6 + noise(p * 0.9 + 7.0) * 0.4;
    float middle = noise(p * 3.1 + 3.0);
    float fine = noise(p * 17.0) * 0.6 + noise(p * 41.0) * 0.4;
    s.color = mix(s.color, _Moss.rgb, smoothstep(0.38, 0.62, broad + (middle - 0.5) * 0.35));
    s.color = mix(s.color, _Dust.rgb, smoothstep(0.55, 0.75, noise(p * 0.7 + 31.0) + (fine - 0.5) * 0.3));
    float near = 1.0 - smoothstep(0.004, 0.03, fwidth(p.x) + fwidth(p.y));
    float grit = grain(vec3(p * 95.0, 21.0)).a * 0.6 + grain(vec3(p * 210.0, 5.0)).r * 0.4;
    s.color *= 0.78 + 0.3 * fine + 0.14 * middle + 0.42 * near * (grit - 0.5);
    vec4 tilt = grain(vec3(p * 9.0, 3.0)) + grain(vec3(p * 23.0, 9.0)) * 0.6 - 0.8;
    s.normal = normalize(s.normal + vec3(tilt.x, 0, tilt.y) * 0.55);
    s.rim = 0.0;
}
