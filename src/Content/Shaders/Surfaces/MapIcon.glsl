// An icon above the map: unlit and clear of the haze.

void surface(inout Surface s) {
    vec4 texel = texture(_MainTex, uv * _MainTexArea.xy + _MainTexArea.zw, -0.5);
    s.color *= texel.rgb;
    s.alpha *= texel.a;
    s.lit = 0.0;
    s.fog = 0.3;
}
