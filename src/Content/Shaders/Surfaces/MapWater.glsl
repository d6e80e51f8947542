// Rivers and lakes: two layers of waves that reflect the sky and the sun.
#define UNLIT
#include MapGround
uniform vec4 _Deep = vec4(0.16, 0.37, 0.46, 1);
uniform vec4 _Shallow = vec4(0.38, 0.60, 0.55, 1);
uniform float _WindStrength = 1;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float t = Time * (0.7 + 0.3 * _WindStrength);
    vec4 wide = grain(vec3(p * 0.15 + vec2(t * 0.12, t * 0.06), t * 0.35));
    vec4 small = grain(vec3(p * 0.55 - vec2(t * 0.25, t * 0.15), 11.0 + t * 0.6));
    float far = smoothstep(60.0, 600.0, distance(worldPosition, CameraPosition.xyz));
    vec2 slope = ((wide.rg - 0.5) * 0.34 + (small.rg - 0.5) * 0.46 * (1.0 - far)) * (0.75 + 0.25 * _WindStrength);
    vec3 normal = normalize(vec3(slope.x, 1.0, slope.y));
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);

    // Shallow within a few metres of land.
    vec2 at = onMask(p);
    float open = around(_GlobalMask, at, 2.0 + 7.0 * small.b).b;
    float depth = smoothstep(0.55, 1.0, texture(_GlobalMask, at).b);
    vec3 day = toScreen(SunColor.rgb * 0.45 + SkyColor.rgb * 0.9);
    vec3 color = mix(_Shallow.rgb, _Deep.rgb, clamp(open * 1.6 - 0.85 + wide.b * 0.4, 0.0, 1.0)) * day;
    float mirror = 0.14 + 0.8 * pow(1.0 - max(dot(normal, toEye), 0.0), 3.0);
    color = mix(color, skyToward(reflect(-toEye, normal)), mirror);
    // Highlights in the shape of brush strokes.
    vec4 strokes = grain(vec3(p.x * 0.35 + wide.g, p.y * 1.1 - t * 0.2, t * 0.22));
    float line = smoothstep(0.045, 0.0, abs(strokes.r - 0.5)) * smoothstep(0.42, 0.62, wide.r) + smoothstep(0.66, 0.8, strokes.g) * 0.5;
    color += HorizonColor.rgb * 0.16 * line * (1.0 - 0.7 * far);
    vec3 half_ = normalize(toEye - SunDirection.xyz);
    color += toScreen(SunColor.rgb) * pow(max(dot(normal, half_), 0.0), 70.0) * (0.1 + line) * 0.8;
    // Foam along the banks, whose width changes slowly.
    float foam = smoothstep(0.5, 0.85, 1.0 - depth + (small.a - 0.5) * 0.7 + sin(t * 0.8 + p.x * 0.2) * 0.06);
    s.color = mix(color, day * 0.9, foam * 0.35);
}
