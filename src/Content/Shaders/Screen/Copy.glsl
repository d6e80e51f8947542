// The picture as it is.
vec4 picture(vec2 uv) { return texture(_MainTex, uv); }
