// Projects an actor onto the ground. uv.x becomes the strength of the shadow, and uv.y negative where the actor has dissolved.
uniform vec4 _ShadowWay;  // xz: offset per metre of height; y: height of the ground
uniform float _ShadowLoss;
uniform vec4 _ShadowEnd;  // xy: the body's position on the ground; z: 1 / distance at which its shadow has faded; w: strength

void layFlat(inout Corner c) {
    float above = smoothstep(-0.35, -0.1, c.position.y - _ShadowWay.y); // what is buried casts no shadow
    c.position.xz += _ShadowWay.xz * max(c.position.y - _ShadowWay.y, 0.0);
    c.position.y = _ShadowWay.y + 0.004;
    c.uv.x = _ShadowEnd.w * above * (1.0 - smoothstep(0.4, 1.0, distance(c.position.xz, _ShadowEnd.xy) * _ShadowEnd.z));
    c.uv.y = _ShadowLoss > 0.0 ? c.uv.y * 0.62 + 0.29 - _ShadowLoss * 1.1 : 1.0;
}
