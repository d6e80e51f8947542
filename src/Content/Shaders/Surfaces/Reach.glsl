// The thin circle of the player's reach, with a faint light within. Uv.x is the distance from the middle. Where the circle is thinner than a pixel, it
// is fainter instead of broken.
#define UNLIT
uniform float _Radius;
uniform float _Glow = 0.16;

void surface(inout Surface s) {
    float outside = uv.x - _Radius, blur = max(length(vec2(dFdx(uv.x), dFdy(uv.x))), 0.2);
    vec2 edges = clamp((outside + vec2(1.0, 0.1)) / blur + 0.5, 0.0, 1.0);
    float glow = _Glow * clamp(1.0 + (outside + 1.1) / 7.9, 0.0, 1.0);
    s.alpha *= 0.85 * (edges.x - edges.y) + glow * (1.0 - edges.x);
}
