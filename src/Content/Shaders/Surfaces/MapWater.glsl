// Rivers and lakes: two trains of ripples under an evening sky.
#include MapGround
uniform vec4 _Deep = vec4(0.13, 0.22, 0.27, 1);
uniform vec4 _Shallow = vec4(0.30, 0.38, 0.36, 1);
uniform float _WindStrength = 1;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float t = Time;
    vec3 a = vec3(p * 0.35 + vec2(t * 0.22, t * 0.12), t * 0.25);
    vec3 b = vec3(p.yx * 0.9 + vec2(-t * 0.35, t * 0.26), t * 0.4 + 9.0);
    vec2 slope = (grain(a).rg - 0.5) * 0.5 + (grain(b).ba - 0.5) * 0.35;
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
    // Far away the ripples melt into a mirror.
    slope *= (0.25 + 0.45 * _WindStrength) / (1.0 + distance(CameraPosition.xyz, worldPosition) * 0.006);
    vec3 normal = normalize(vec3(slope.x, 1.0, slope.y));
    float shore = 1.0 - smoothstep(0.55, 1.0, texture(_GlobalMask, onMask(p)).b);
    float facing = max(dot(normal, toEye), 0.0);
    float mirror = 0.06 + 0.94 * pow(1.0 - facing, 4.0);
    vec3 deep = mix(_Deep.rgb, _Shallow.rgb, clamp(shore + slope.x * 0.6, 0.0, 1.0));
    vec3 sky = skyToward(reflect(-toEye, normal));
    vec3 color = mix(deep * (0.35 + 0.65 * toScreen(SkyColor.rgb + SunColor.rgb * 0.3)), sky, mirror);
    // The sun breaks into sparks.
    vec3 half_ = normalize(toEye - SunDirection.xyz);
    color += toScreen(SunColor.rgb) * pow(max(dot(normal, half_), 0.0), 260.0) * 0.9;
    // Foam lies along the banks and breathes.
    float foam = smoothstep(0.45, 0.8, shore + (noise(p * 1.3 + t * 0.15) - 0.5) * 0.7 + sin(t * 0.8 + p.x * 0.2) * 0.05);
    color = mix(color, toScreen(SkyColor.rgb + SunColor.rgb * 0.5), foam * 0.3);
    s.color = color;
    s.lit = 0.0;
}
