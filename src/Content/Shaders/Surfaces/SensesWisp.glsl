// An undiscovered monster in senses mode: a dark flame with blinking eyes. The shader turns the quad to the camera.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    vec3 right = vec3(View[0][0], View[1][0], View[2][0]);
    vec3 up = vec3(View[0][1], View[1][1], View[2][1]);
    c.position = c.origin + (right * c.local.x + up * (c.local.y + 0.15)) * length(World[0].xyz);
    // Depends on the position, so that instances are animated differently.
    c.color.r = fract(dot(c.origin.xz, vec2(0.137, 0.291)));
}
#else
void surface(inout Surface s) {
    float time = Time + vertexColor.r * 40.0;
    vec2 at = uv * 2.0 - 1.0 + vec2(0, 0.3);
    float high = max(at.y, 0.0);
    float lick = noise(vec2(at.x * 3.5, at.y * 2.2 - time * 2.0)) - 0.5;
    vec2 bent = vec2(at.x + (lick * 0.7 + sin(time * 2.0 - at.y * 4.0) * 0.12) * high, at.y);
    float body = length(bent * vec2(1.0 + high * 0.9, at.y > 0.0 ? 0.45 : 1.0)) + lick * 0.25 * high;
    float flame = 1.0 - smoothstep(0.37, 0.42, body);
    float halo = 1.0 - smoothstep(0.3, 0.7, length(at));

    vec2 eye = vec2(abs(at.x + sin(time * 0.7) * 0.04) - 0.135, at.y + 0.02);
    eye.y -= eye.x * 0.5;
    float open = smoothstep(0.0, 0.03, abs(fract(time * 0.23) - 0.5));
    float eyes = 1.0 - smoothstep(0.6, 1.0, length(eye / vec2(0.105, 0.06 * open + 0.001)));

    vec3 rim = _Color.rgb + vec3(0.1, 0.25, 0.1) * smoothstep(0.32, 0.4, body) * flame;
    s.color = mix(mix(vec3(0.1, 0.02, 0.04), rim, smoothstep(0.22, 0.37, body)), vec3(1.0, 0.93, 0.62), eyes);
    s.alpha = max(flame * (1.0 - smoothstep(0.6, 1.25, at.y)), halo * halo * 0.5);
    s.fog = 0.0;
}
#endif
