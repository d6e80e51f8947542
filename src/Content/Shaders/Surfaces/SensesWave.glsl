// The wave of a senses potion: a bright front, followed by fading ripples, on a square from -1 to 1.
#define UNLIT

void surface(inout Surface s) {
    float r = length(localPosition.xz);
    float trail = pow(r, 7.0) * (0.36 + 0.14 * sin(r * 70.0));
    float front = smoothstep(0.965, 0.992, r);
    s.color = mix(s.color, vec3(1.0, 0.95, 0.82), front);
    s.alpha *= max(trail, front) * (1.0 - smoothstep(0.993, 1.0, r));
    s.fog = 0.0;
}
