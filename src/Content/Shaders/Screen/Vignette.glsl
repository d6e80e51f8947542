// The vignette as a pass of its own, for images that need no smoothing.
#include Vignette
vec4 picture(vec2 uv) { return withVignette(texture(_MainTex, uv), uv); }
