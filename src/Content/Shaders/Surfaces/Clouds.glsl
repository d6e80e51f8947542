// A layer of clouds, seen from above. Uv covers the whole layer.
#define UNLIT
uniform float _Density = 0.8;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float wide = noise(p * 0.0125 + Time * 0.03), middle = noise(p * 0.0375 - Time * 0.04), fine = noise(p * 0.1125);
    float cloud = wide * 0.55 + middle * 0.32 + fine * 0.13;
    vec2 rim = 1.0 - smoothstep(vec2(0.3), vec2(0.5), abs(uv - 0.5));
    s.alpha = smoothstep(0.72 - 0.5 * _Density, 0.95 - 0.35 * _Density, cloud) * rim.x * rim.y * min(_Density * 1.4, 1.0);
    s.color = mix(toScreen(SkyColor.rgb) * 1.1, toScreen(SunColor.rgb * 0.55 + SkyColor.rgb * 0.8), smoothstep(0.35, 0.75, cloud));
    s.fog = 0.4;
}
