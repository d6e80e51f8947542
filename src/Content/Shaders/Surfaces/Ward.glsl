// The shield: a dome of hexagonal tiles with a bright rim. Tiles disappear one by one as alpha decreases.
#define HAS_VERTEX
#define UNLIT
#ifdef VERTEX_STAGE
#include BeforeGround
#else
void surface(inout Surface s) {
    vec2 at = uv * 2.0 - 1.0;
    float radius = length(at);
    vec2 grid = at * (3.2 + 1.6 * radius * radius);
    vec2 cell = vec2(1.0, 1.732);
    vec2 even = mod(grid, cell) - cell * 0.5;
    vec2 odd = mod(grid - cell * 0.5, cell) - cell * 0.5;
    vec2 inTile = dot(even, even) < dot(odd, odd) ? even : odd;
    float edge = max(abs(inTile.x), dot(abs(inTile), vec2(0.5, 0.866)));
    float luck = noise((grid - inTile) * 3.7 + 30.0);

    float pixel = fwidth(grid.x);
    float line = smoothstep(0.42 - pixel, 0.42, edge) * (1.0 - smoothstep(0.465, 0.465 + pixel, edge));
    float tile = max(line, step(edge, 0.45) * (0.12 + 0.4 * luck)) * (0.45 + 0.55 * radius) * step(1.0 - vertexColor.a, luck);
    float rim = smoothstep(0.0, fwidth(radius), 0.02 * vertexColor.a - abs(radius - 0.96));
    s.color = mix(s.color, vec3(1.0), max(line, rim) * 0.45);
    s.alpha = max(tile * step(radius, 0.95), rim);
}
#endif
