in vec2 uv;
out vec4 result;

uniform sampler2D _MainTex;
