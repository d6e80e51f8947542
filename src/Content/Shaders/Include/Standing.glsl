// Hides objects that would stand on a street of a neighbouring tile, which was unknown when their own tile was generated.
#include MapGround

void keepOffStreets(inout Corner c) {
    vec2 at = onMask(c.origin.xz);
    if (textureLod(_GlobalMask, at, 0.0).r * known(at) > 0.75) c.position = c.origin;
}
