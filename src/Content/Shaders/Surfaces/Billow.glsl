// A painted cloud of smoke or fire with two tones and an outline. It dissolves instead of fading as alpha decreases.
#define UNLIT
void surface(inout Surface s) {
    vec2 at = uv * 2.0 - 1.0;
    // The light comes from the upper left of the image, regardless of the particle's rotation.
    vec2 light = normalize(normalize(dFdy(at)) - 0.7 * normalize(dFdx(at)));
    float depth = 0.6 - length(at);
    float lit = 0.5 - length(at - light * 0.2);
    for (int i = 0; i < 6; i++) {
        float turn = float(i) * 1.047 + 0.3 * sin(float(i) * 2.4);
        float radius = 0.34 + 0.08 * sin(float(i) * 4.1);
        vec2 lobe = at - vec2(cos(turn), sin(turn)) * 0.55;
        depth = max(depth, radius - length(lobe));
        lit = max(lit, radius * 0.85 - length(lobe - light * 0.17));
    }

    float eaten = length(at + light * 0.7) + 0.25 * noise(at * 3.5 + 9.0) - (1.0 - vertexColor.a) * 2.1;
    depth = min(depth, eaten);
    float pixel = fwidth(at.x) + 0.004;
    vec3 tone = mix(s.color * vec3(0.8, 0.58, 0.6), s.color, smoothstep(-pixel, pixel, lit));
    s.color = mix(s.color * vec3(0.42, 0.24, 0.28), tone, smoothstep(pixel, pixel * 2.2, depth));
    s.alpha = smoothstep(0.0, pixel, depth);
}
