// Projects an actor onto the ground. uv.y becomes negative where the actor has dissolved.
uniform vec4 _ShadowWay;  // xz: offset per metre of height; y: height of the ground
uniform float _ShadowLoss;

void layFlat(inout Corner c) {
    c.position.xz += _ShadowWay.xz * max(c.position.y - _ShadowWay.y, 0.0);
    c.position.y = _ShadowWay.y + 0.004;
    c.uv.y = _ShadowLoss > 0.0 ? c.uv.y * 0.62 + 0.29 - _ShadowLoss * 1.1 : 1.0;
}
