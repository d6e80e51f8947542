// A plate of senses mode: a dark disc with an icon, and a ring in the material's colour that shows the remaining time.
#define UNLIT
uniform vec4 _Plate = vec4(1, 0, 1, 1); // remaining time, highlight, pulse, progress of its appearance

// Blends a colour over a premultiplied one.
vec4 over(vec4 below, vec3 color, float alpha) { return mix(below, vec4(color, 1), alpha); }

void surface(inout Surface s) {
    float late = _Plate.w - 1.0;
    float size = (1.0 + 2.7 * late * late * late + 1.7 * late * late) * (1.0 + 0.22 * _Plate.y);
    vec2 at = (uv * 2.0 - 1.0) / max(size, 0.01);
    float r = length(at);
    float pixel = fwidth(r);
    float whole = length(uv * 2.0 - 1.0);

    vec4 c = over(vec4(0), vec3(0.02), (1.0 - smoothstep(0.42, 0.66, r)) * 0.55);
    c = over(c, _Color.rgb, (1.0 - smoothstep(0.0, 0.1, abs(whole - 0.45 - 0.45 * _Plate.z))) * (1.0 - _Plate.z));
    c = over(c, vec3(1.0, 0.95, 0.85), _Plate.y * max(1.0 - smoothstep(0.56, 0.56 + pixel, r), (1.0 - smoothstep(0.5, 0.8, r)) * 0.6));
    c = over(c, vec3(0.08, 0.085, 0.11), 1.0 - smoothstep(0.5, 0.5 + pixel, r));
    float turn = fract(atan(localPosition.x, localPosition.y) / 6.2831853);
    vec3 ring = mix(vec3(0.2, 0.2, 0.23), _Color.rgb * 1.15, step(turn, _Plate.x) * step(0.0001, _Plate.x));
    c = over(c, ring, 1.0 - smoothstep(0.035, 0.035 + pixel, abs(r - 0.43)));
    vec4 icon = texture(_MainTex, at * vec2(1, -1) / 0.72 + 0.5, -0.5);
    c = over(c, icon.rgb, icon.a * step(max(abs(at.x), abs(at.y)), 0.35));

    s.color = c.rgb / max(c.a, 0.001);
    s.alpha = c.a * _Plate.w;
    s.fog = 0.0;
}
