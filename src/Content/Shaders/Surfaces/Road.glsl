// Streets: pale as parchment, worn in the middle, darker at the kerbs. Uv.x runs from kerb to kerb.
uniform vec4 _EdgeColor = vec4(0.36, 0.30, 0.24, 1);
uniform float _Cobbles;

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float kerb = min(uv.x, 1.0 - uv.x);
    float blur = fwidth(uv.x);
    float wash = grain(vec3(p * 0.13, 4.0)).r, fine = grain(vec3(p * 0.9, 8.0)).g;
    s.color *= 0.88 + 0.2 * wash + 0.1 * (fine - 0.5);
    s.color = mix(s.color, s.color * 1.1, smoothstep(0.15, 0.5, kerb));
    s.color = mix(_EdgeColor.rgb, s.color, smoothstep(0.03 - blur, 0.07 + blur + 0.05 * fine, kerb));
    float near = 1.0 - smoothstep(0.2, 0.6, fwidth(p.x) + fwidth(p.y));
    if (_Cobbles * near > 0.0) {
        vec2 stone = p * 1.7 + vec2(floor(p.y * 1.7) * 0.5, 0);
        vec2 gap = abs(fract(stone) - 0.5);
        s.color *= mix(1.0, 0.80 + 0.22 * chanceOf(vec3(floor(stone) * 5.0, 1.0)).r - 0.25 * smoothstep(0.38, 0.5, max(gap.x, gap.y)), near * _Cobbles);
    }
    s.rim = 0.0;
}
