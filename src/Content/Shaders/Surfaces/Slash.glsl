// The trail of a blade: brush strokes with a white edge. uv.x increases towards the blade, uv.y from the inside to the point.
#define UNLIT
void surface(inout Surface s) {
    float strength = vertexColor.a;
    float bristles = noise(vec2(uv.y * 9.0, uv.x * 1.2));
    float body = smoothstep(0.0, 0.05, strength * (0.35 + uv.y) - 0.25 - bristles * 0.55);
    float edge = smoothstep(0.0, 0.03, uv.y - 1.0 + 0.2 * strength);
    s.color = mix(s.color, vec3(1.0), edge * 0.9);
    s.alpha = max(body * (0.35 + 0.55 * uv.y), edge) * smoothstep(0.0, 0.15, strength);
}
