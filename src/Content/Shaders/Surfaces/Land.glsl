// Open ground of one kind: grass, field, sand, paving. Its material says how it is worked.
uniform vec4 _Second = vec4(0.5, 0.46, 0.3, 1);
uniform float _Furrows;     // distance between the rows of a field, in metres
uniform float _Paving;      // size of its slabs

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float broad = grain(vec3(p * 0.045, 3.0)).r * 0.65 + grain(vec3(p * 0.14, 17.0)).g * 0.35;
    float middle = grain(vec3(p * 0.5, 5.0)).b, fine = grain(vec3(p * 2.3, 9.0)).r;
    s.color = mix(s.color, _Second.rgb, smoothstep(0.35, 0.68, broad + (middle - 0.5) * 0.25));
    s.color *= 0.84 + 0.18 * middle + 0.14 * fine;
    if (_Furrows > 0.0) {
        float turn = chanceOf(vec3(floor(p / 160.0) * 9.0, 1.0)).r * 3.14;
        float row = dot(p, vec2(cos(turn), sin(turn))) / _Furrows;
        float near = 1.0 - smoothstep(0.2, 0.8, fwidth(row));
        s.color *= 1.0 - 0.26 * near * smoothstep(-0.2, 0.7, sin(row * 6.2832));
    }
    if (_Paving > 0.0) {
        vec2 slab = p / _Paving;
        vec2 gap = abs(fract(slab + vec2(floor(slab.y) * 0.5, 0)) - 0.5);
        float near = 1.0 - smoothstep(0.15, 0.5, fwidth(slab.x) + fwidth(slab.y));
        s.color *= 1.0 - 0.22 * near * smoothstep(0.44, 0.5, max(gap.x, gap.y));
    }
    s.rim = 0.0;
}
