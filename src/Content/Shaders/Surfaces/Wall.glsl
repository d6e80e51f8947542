// House walls: uv counts windows and storeys. Plaster by day, lit windows by night.
#include SeeThrough
uniform float _Night;
uniform float _Wet;
uniform vec4 _WindowLight = vec4(1.0, 0.72, 0.36, 1);

void surface(inout Surface s) {
    openBeforeAvatar();
    vec3 p = worldPosition;
    vec4 wash = grain(p * 0.35);
    vec4 fine = grain(p * 1.9);
    s.color *= 0.86 + 0.2 * wash.r + 0.12 * (fine.r - 0.5);
    // Rain runs down from sills and eaves, dust climbs from the street.
    float streak = grain(vec3(p.xz * 1.6, p.y * 0.12)).b;
    s.color *= 1.0 - 0.16 * smoothstep(0.5, 0.8, streak);
    s.color *= mix(0.74, 1.0, smoothstep(0.0, 2.2, uv.y * 3.1));

    vec2 cell = floor(uv), at = fract(uv);
    float near = 1.0 - smoothstep(0.25, 0.7, max(fwidth(uv.x), fwidth(uv.y)));
    if (near > 0.0 && uv.x > 0.001) {
        vec4 chance = chanceOf(vec3(cell * 7.0, dot(floor(vertexColor.rgb * 255.0 + 0.5), vec3(3, 5, 7))));
        float wide = 0.19 + 0.05 * chance.g;
        vec2 d = abs(at - vec2(0.5, 0.52)) - vec2(wide, 0.27);
        float edge = max(d.x, d.y);
        vec2 soft = vec2(fwidth(uv.x), fwidth(uv.y));
        float blur = max(soft.x, soft.y) * 0.8 + 0.004;
        float frame = smoothstep(blur, -blur, edge - 0.045);
        float pane = smoothstep(blur, -blur, edge);
        float cross_ = max(smoothstep(blur, -blur, abs(at.x - 0.5) - 0.012), smoothstep(blur, -blur, abs(at.y - 0.60) - 0.010));
        bool isDoor = cell.y == 0.0 && chance.b > 0.62;
        vec3 wood = mix(vec3(0.90, 0.86, 0.76), vec3(0.36, 0.25, 0.18), step(0.5, chance.r));
        vec3 glass = mix(vec3(0.16, 0.20, 0.26), skyToward(reflect(normalize(worldPosition - CameraPosition.xyz), s.normal)) * 0.7, 0.45);
        if (isDoor)
            glass = wood * 0.55;
        s.color = mix(s.color, wood, frame * near);
        s.color = mix(s.color, glass, pane * (1.0 - cross_ * 0.7) * near);
        // A shadow below each sill.
        s.color *= 1.0 - 0.3 * near * smoothstep(0.04, 0.0, abs(at.y - 0.18)) * step(abs(at.x - 0.5), wide + 0.03);
        float lamp = step(0.52, chance.a) * pane * (1.0 - cross_ * 0.6) * _Night;
        if (!isDoor)
            s.glow += _WindowLight.rgb * lamp * (0.65 + 0.5 * chance.r) * near;
        s.gloss = pane * near * 0.35;
    }
    // From afar only their glow remains.
    s.glow += _WindowLight.rgb * _Night * 0.16 * (1.0 - near) * step(0.001, uv.x);
    s.color *= 1.0 - 0.2 * _Wet;
    s.rim = 0.08;
}
