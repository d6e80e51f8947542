// A tile does not know its neighbours' streets, but the ground's mask does: what would stand on one is not drawn.
#include MapGround

void keepOffStreets(inout Corner c) {
    vec2 at = onMask(c.origin.xz);
    if (textureLod(_GlobalMask, at, 0.0).r * known(at) > 0.75) c.position = c.origin;
}
