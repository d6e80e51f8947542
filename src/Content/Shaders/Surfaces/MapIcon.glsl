// An icon above the map, without lighting and with little fog.
#define UNLIT

void surface(inout Surface s) {
    vec4 texel = texture(_MainTex, uv * _MainTexArea.xy + _MainTexArea.zw, -0.5);
    s.color *= texel.rgb;
    s.alpha *= texel.a;
    // Rain is left out where an icon is drawn in front of a figure, but not beside the icon.
    if (s.alpha == 0.0)
        discard;
    s.fog = 0.3;
}
