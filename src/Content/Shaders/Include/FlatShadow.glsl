// Lays an actor flat on the ground. The uv's y becomes what is left of it while it dissolves.
uniform vec4 _ShadowWay;  // xz: metres along the ground for each metre of height; y: the ground
uniform float _ShadowLoss;

void layFlat(inout Corner c) {
    c.position.xz += _ShadowWay.xz * max(c.position.y - _ShadowWay.y, 0.0);
    c.position.y = _ShadowWay.y + 0.004;
    c.uv.y = _ShadowLoss > 0.0 ? c.uv.y * 0.62 + 0.29 - _ShadowLoss * 1.1 : 1.0;
}
