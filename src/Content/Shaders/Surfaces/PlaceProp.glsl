// Plants, props and houses of a location, in flat colours. Leaves and grass are fans that face the camera: their position is
// the fan's centre, and uv the offset from it. Extras: sway, fixed light (negative: by the normal), glow, metres nearer.
#define HAS_VERTEX
#define UNLIT
#define HAS_LAMPS

#ifdef VERTEX_STAGE
uniform float _PlaceWind = 1.0;
out vec3 tones;

void vertex(inout Corner c) {
    vec3 away = c.position - CameraPosition.xyz;
    vec2 ahead = normalize(away.xz + 1e-4);
#ifdef TIPS
    // Where a pixel has one sample, tips are a little wider than a pixel. The normals of their two vertices point to the sides, and contain
    // the part of the height that is cut off.
    float side = Picture.x > 0.0 && inExtra.y >= 0.0 ? inNormal.x : 0.0;
    c.uv *= 1.0 - abs(side) * inNormal.y;
    c.uv.x += 0.36 * side * Picture.x * pictureHeightAt(c.position);
#endif
    float gust = sin(Time * 1.3 + c.position.x * 0.9 + c.position.z * 0.6)
        + 0.4 * sin(Time * (2.0 + _PlaceWind) + c.position.z * 2.7 + c.uv.x * 3.0);
    c.position += vec3(ahead.y, 0, -ahead.x) * (c.uv.x + inExtra.x * gust * _PlaceWind) + vec3(0, c.uv.y, 0);
    c.position -= normalize(c.position - CameraPosition.xyz) * inExtra.w;
    float facing = dot(c.normal, normalize(vec3(0, 5.0, 5.5) - c.position * vec3(1.0, 0.3, 0.25)));
    tones = vec3(inExtra.y, facing, inExtra.z);
}
#else
#include Place
in vec3 tones;

void surface(inout Surface s) {
    bool isSolid = tones.x < -0.5;
    float light = isSolid ? 0.16 + 0.16 * tones.y + 0.1 * s.normal.y + 0.3 * cut(-0.12, tones.y) + 0.3 * cut(0.42, tones.y) : tones.x;
    float snow = _PlaceWeather.z * (isSolid ? cut(0.45, s.normal.y) : 0.25 + 0.75 * smoothstep(0.45, 0.7, light));
    vec3 color = mix(s.color, SnowColor, snow) * (mix(0.8 * _PlaceShade.rgb, _PlaceSun.rgb, light) + lamplight(worldPosition));
    color = hazed(color, worldPosition);
    float glow = tones.z * _PlaceWeather.w;
    color = mix(color, mix(vec3(1.0, 0.66, 0.26), vec3(1.0, 0.93, 0.62), tones.z * tones.z),
        min(glow * 1.5, 1.0) / (1.0 + distance(worldPosition, CameraPosition.xyz) * _PlaceWeather.x * 0.25));
    showAsItIs(s, framed(color, worldPosition));
}
#endif
