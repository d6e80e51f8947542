// Prepares the steps: red and green hold the way to the nearest shape, which is none within a shape; blue says that none is known.
vec4 picture(vec2 uv) { return vec4(vec2(128.0 / 255.0), 1.0 - step(0.5, texture(_MainTex, uv).r), 1); }
