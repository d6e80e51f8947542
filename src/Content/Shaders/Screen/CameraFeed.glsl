// Copies the image with its top row first, like textures that are not rendered.
vec4 picture(vec2 uv) { return texture(_MainTex, vec2(uv.x, 1.0 - uv.y)); }
