// Fog that increases with distance and decreases with height.
uniform sampler2D Depth;
uniform vec4 _Haze;         // colour; w: strength
uniform vec4 _HazeRange;    // distance from, to; height from, to

vec4 picture(vec2 uv) {
    vec4 here = texture(_MainTex, uv);
    float depth = texture(Depth, uv).r;
    if (depth >= 1.0)
        return here;
    vec4 seen = InverseViewProjection * vec4(vec3(uv, depth) * 2.0 - 1.0, 1);
    vec3 position = seen.xyz / seen.w;
    float fog = smoothstep(_HazeRange.x, _HazeRange.y, distance(position, CameraPosition.xyz));
    if (_HazeRange.w > _HazeRange.z)
        fog *= 1.0 - smoothstep(_HazeRange.z, _HazeRange.w, position.y);
    return vec4(mix(here.rgb, _Haze.rgb, fog * _Haze.w), here.a);
}
