// The area in which a quest's target is hidden: a dashed ring that rotates slowly, on a square from -1 to 1.
#define UNLIT

void surface(inout Surface s) {
    float r = length(localPosition.xz);
    float pixel = fwidth(r);
    float inside = 1.0 - smoothstep(1.0 - pixel * 1.5, 1.0, r);
    float rim = smoothstep(0.988 - pixel, 0.988, r);
    float dash = (1.0 - smoothstep(0.011 - pixel, 0.011, abs(r - 0.962))) * smoothstep(0.0, 0.2, sin(atan(localPosition.z, localPosition.x) * 48.0 + Time));
    s.alpha *= inside * max(max(rim, dash) * 0.9, 0.08 + 0.3 * pow(r, 10.0));
    s.fog = 0.3;
}
