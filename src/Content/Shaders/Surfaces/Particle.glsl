// A soft round spot, or the material's texture.
#define UNLIT
#define IS_PARTICLE
uniform float _Softness = 1;
uniform float _Streaks;

void surface(inout Surface s) {
    vec4 texel = mainTexture();
    vec2 at = uv * 2.0 - 1.0;
    float spot = 1.0 - smoothstep(1.0 - _Softness, 1.0, length(at));
    if (_Streaks > 0.0)
        spot *= mix(1.0, noise(at * 3.0 + worldPosition.xy * 2.0), _Streaks);
    s.color *= texel.rgb;
    s.alpha = texel.a * vertexColor.a * _Color.a * spot;
}
