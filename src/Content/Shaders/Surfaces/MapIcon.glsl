// An icon above the map, without lighting and with little fog.
#define UNLIT
#define IS_ICON

void surface(inout Surface s) {
    vec4 texel = texture(_MainTex, uv * _MainTexArea.xy + _MainTexArea.zw, -0.5);
    s.color *= texel.rgb;
    s.alpha *= texel.a;
    // Where it is invisible, it must not write its depth.
    if (s.alpha < 0.02)
        discard;
    s.fog = 0.3;
}
