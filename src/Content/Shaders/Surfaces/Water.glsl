// Water that moves: two trains of ripples, the sky in it, and sparks where the sun strikes.
uniform vec4 _Deep = vec4(0.13, 0.24, 0.29, 1);
uniform float _Speed = 1.0;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float t = Time * _Speed;
    vec4 wide = grain(vec3(p * 0.16 + vec2(t * 0.10, t * 0.05), t * 0.35));
    vec4 small = grain(vec3(p * 0.55 - vec2(t * 0.22, t * 0.13), 11.0 + t * 0.6));
    float far = smoothstep(60.0, 600.0, distance(worldPosition, CameraPosition.xyz));
    vec2 slope = (wide.rg - 0.5) * 0.30 + (small.rg - 0.5) * 0.42 * (1.0 - far);
    vec3 n = normalize(vec3(slope.x, 1.0, slope.y));
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
    float mirror = 0.10 + 0.75 * pow(1.0 - max(dot(n, toEye), 0.0), 3.0);
    vec3 sky = skyToward(reflect(-toEye, n));
    s.color = mix(_Deep.rgb * s.color, s.color * vec3(0.45, 0.60, 0.60), wide.b * 0.6);
    s.color = mix(s.color, sky, mirror);
    vec3 half_ = normalize(toEye - SunDirection.xyz);
    float spark = pow(max(dot(n, half_), 0.0), 160.0);
    s.glow = toScreen(SunColor.rgb) * spark * 0.9;
    // Lines of light as a painter sets them.
    s.color += 0.10 * smoothstep(0.66, 0.72, small.b + wide.r * 0.2) * (1.0 - far);
    s.normal = vec3(0, 1, 0);
    s.lit = 0.35;
    s.rim = 0.0;
}
