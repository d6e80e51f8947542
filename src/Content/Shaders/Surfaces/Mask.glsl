// What the ground masks hold: each kind of map feature in a channel of its own.
uniform vec4 _MaskColor;

void surface(inout Surface s) {
    s.color = _MaskColor.rgb;
    s.alpha = 1.0;
    s.lit = 0.0;
    s.fog = 0.0;
}
