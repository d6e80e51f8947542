// Half the distance over which an edge should be blurred along its direction, in pixels. It is found by how much brighter the upper right neighbour
// is than the lower left one, and the lower right one than the upper left one.
vec2 alongEdge(float rising, float falling) {
    vec2 along = vec2(falling - rising, rising + falling);
    // Weak contrasts belong to textures and stay sharp. Almost horizontal or vertical edges have long steps, and are blurred farther.
    return clamp(along / (min(abs(along.x), abs(along.y)) + 0.12) * 0.45, -0.75, 0.75);
}
