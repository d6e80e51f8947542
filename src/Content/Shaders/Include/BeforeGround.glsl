// Moves a particle towards the camera until the ground does not cut it. It looks the same, because it shrinks with the distance.
void vertex(inout Corner c) {
    float radius = 0.7071 * distance(c.position, c.origin);
    float toLowest = CameraPosition.y - c.origin.y + radius;
    c.position = mix(CameraPosition.xyz, c.position, clamp((CameraPosition.y - 0.03) / max(toLowest, 0.01), 0.3, 1.0));
}
