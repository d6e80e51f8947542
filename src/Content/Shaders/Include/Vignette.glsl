// Colours the image towards its corners.
uniform vec4 _Vignette;      // colour and strength
uniform float _VignetteFrom; // fraction of the distance to the corners at which the colour starts

vec4 withVignette(vec4 color, vec2 uv) {
    float corner = clamp((length(uv - 0.5) * 1.41421 - _VignetteFrom) / (0.95 - _VignetteFrom), 0.0, 1.0);
    return vec4(mix(color.rgb, _Vignette.rgb, _Vignette.a * corner), color.a);
}
