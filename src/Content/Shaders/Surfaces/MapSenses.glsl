// The ground in senses mode: dark, with streets and water in cold light.
#define UNLIT
#include MapGround

void surface(inout Surface s) {
    vec2 at = onMask(worldPosition.xz);
    vec4 mask = texture(_GlobalMask, at) * known(at);
    float house = texture(_GlobalMask2, at).r * known(at);
    vec2 p = worldPosition.xz;
    float wash = noise(p * 0.0125) * 0.6 + noise(p * 0.0625) * 0.4;
    float flow = noise(p * 0.0375 + vec2(Time * 0.12, -Time * 0.05));
    s.color = mix(vec3(0.07, 0.09, 0.14), vec3(0.13, 0.17, 0.22), wash);
    s.color = mix(s.color, vec3(0.12, 0.19, 0.18), mask.g * 0.6);
    s.color = mix(s.color, vec3(0.10, 0.24, 0.33) * (0.8 + 0.5 * flow), mask.b);
    s.color = mix(s.color, vec3(0.40, 0.52, 0.58), mask.r * (0.55 + 0.45 * flow));
    s.color = mix(s.color, vec3(0.20, 0.22, 0.28), house * 0.8);
    s.fog = 0.6;
}
