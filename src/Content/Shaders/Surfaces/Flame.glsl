// A painted flame with a bright core. It is always upright; the particle's rotation only changes its shape.
#define UNLIT
void surface(inout Surface s) {
    vec2 turned = uv * 2.0 - 1.0;
    vec2 right = normalize(dFdx(turned));
    vec2 at = vec2(dot(turned, right), dot(turned, normalize(dFdy(turned))));
    float height = at.y * 0.5 + 0.5;
    float phase = atan(right.y, right.x) * 2.0;
    at.x += sin(at.y * 4.5 + phase) * 0.2 * height;

    float width = 1.25 * sqrt(max(height - 0.06, 0.0)) * (0.96 - height);
    float notches = noise(vec2(at.x * 7.0, at.y * 2.0) + right * 1.5 + 5.0) * 0.3 * height;
    float depth = width - abs(at.x) - notches - (1.0 - vertexColor.a) * 0.45;
    float pixel = fwidth(at.x) + 0.004;
    vec3 core = min(s.color * vec3(1.1, 1.6, 1.6) + vec3(0.0, 0.08, 0.1), 1.0);
    vec3 tone = mix(s.color, core, smoothstep(0.0, pixel, depth - 0.1 - 0.3 * height));
    s.color = mix(s.color * vec3(0.85, 0.45, 0.35), tone, smoothstep(0.04, 0.04 + pixel, depth));
    s.alpha = smoothstep(0.0, pixel, depth);
}
