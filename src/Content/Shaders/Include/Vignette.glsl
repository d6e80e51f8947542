// Colours the image towards its corners.
uniform vec4 _Vignette;      // colour and strength
uniform float _VignetteFrom; // fraction of the distance to the corners at which the colour starts

vec4 withVignette(vec4 color, vec2 uv) {
    // A loop, because software drivers run both sides of a branch, but skip a loop that has no rounds.
    for (int i = 0; i < int(ceil(_Vignette.a)); i++) {
        float corner = clamp((length(uv - 0.5) * 1.41421 - _VignetteFrom) / (0.95 - _VignetteFrom), 0.0, 1.0);
        color.rgb = mix(color.rgb, _Vignette.rgb, _Vignette.a * corner);
    }
    return color;
}
