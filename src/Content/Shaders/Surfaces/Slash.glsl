// The trail of a blade: brush strokes with a white edge. uv.x increases towards the blade, uv.y from the inside to the point.
#define UNLIT
void surface(inout Surface s) {
    float strength = vertexColor.a;
    float bristles = noise(vec2(uv.y * 9.0, uv.x * 1.2));
    float pixel = Picture.x > 0.0 ? max(fwidth(uv.y), 1e-6) : 0.0;
    float body = smoothstep(0.0, max(0.05, 4.0 * pixel), strength * (0.35 + uv.y) - 0.25 - bristles * 0.55);
    float edge = smoothstep(0.0, max(0.03, 2.0 * pixel), uv.y - 1.0 + 0.2 * strength);
    // Where a pixel has one sample, strokes and edge fade before they get thinner than a pixel. Otherwise they would be dotted.
    if (pixel > 0.0) {
        body *= clamp((1.0 - uv.y) / (2.0 * pixel), 0.0, 1.0);
        edge *= clamp(0.14 * strength / pixel - 1.0, 0.0, 1.0);
    }
    s.color = mix(s.color, vec3(1.0), edge * 0.9);
    s.alpha = max(body * (0.35 + 0.55 * uv.y), edge) * smoothstep(0.0, 0.15, strength);
}
