// Streets, green areas, water and houses near each point of the ground, for MapGround.glsl with SOFTWARE.
#define UNLIT
#include MapGround

void surface(inout Surface s) {
    vec2 at = onMask(worldPosition.xz);
    s.color = around(_GlobalMask, at, 1.85).rgb;
    s.alpha = around(_GlobalMask2, at, 1.85).r;
}
