// A detected part of the floor: a dotted grid inside a rounded border. The grid is fixed to the floor, whatever the size of the plane.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
void vertex(inout Corner c) { c.position.y += 0.005; }
#else
uniform float _Alpha = 1.0;
uniform float _Border = 0.0; // strength of the border

const float GRID = 0.25;
const float ROUNDING = 0.18;

void surface(inout Surface s) {
    // The plane is not rotated, so the ratio of the derivatives is its size in metres.
    vec2 size = fwidth(worldPosition.xz) / max(fwidth(localPosition.xy), 1e-5);
    vec2 beyond = abs(localPosition.xy) * size - size * 0.5 + ROUNDING;
    float edge = ROUNDING - length(max(beyond, 0.0)) - min(max(beyond.x, beyond.y), 0.0); // metres to the border

    vec2 at = (fract(worldPosition.xz / GRID) - 0.5) * GRID;
    float blur = length(fwidth(worldPosition.xz)) * 0.6;
    float dots = (1.0 - smoothstep(0.02 - blur * 0.5, 0.02 + blur, length(at))) * smoothstep(0.05, 0.3, edge);
    float wave = 0.75 + 0.25 * sin(length(worldPosition.xz) * 3.0 - Time * 4.0);
    float line = 1.0 - smoothstep(0.01, 0.01 + blur, abs(edge - 0.03)) + 0.28 * (1.0 - smoothstep(0.0, 0.3, edge));

    s.alpha = _Color.a * _Alpha * step(0.0, edge) * clamp(dots * wave + 0.07 + line * _Border, 0.0, 1.0);
}
#endif
