// Start of the jump flooding. Red and green: offset to the nearest shape, 0 inside a shape. Blue: 1 if no shape is known.
vec4 picture(vec2 uv) { return vec4(vec2(128.0 / 255.0), 1.0 - step(0.5, texture(_MainTex, uv).r), 1); }
