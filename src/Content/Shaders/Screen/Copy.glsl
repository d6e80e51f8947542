// Copies the image unchanged.
vec4 picture(vec2 uv) { return texture(_MainTex, uv); }
