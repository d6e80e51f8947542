// The ground of a location, from one texture read: a path through turf, or COBBLES; WATER beyond a shore; a brightly lit area.
// With ACTOR_SHADOW the mesh is an actor, projected onto the ground and drawn as ground without sunlight.
#define HAS_VERTEX
#define HAS_EFFECTS
#define UNLIT
#define HAS_LAMPS

#ifdef VERTEX_STAGE
#include FlatShadow
uniform vec4 _PlacePose = vec4(1, 0, 0, 0); // x axis and origin of the scenery on the ground; a scene can rotate and move it

void vertex(inout Corner c) {
#ifdef ACTOR_SHADOW
    layFlat(c);
#endif
    vec2 at = c.position.xz - _PlacePose.zw;
    c.local.xz = vec2(dot(at, _PlacePose.xy), dot(at, vec2(-_PlacePose.y, _PlacePose.x)));
}
#else
#include Place
uniform vec4 _Path; // alpha: half of its width
uniform vec4 _Turf; // alpha: irregularity of the lit area's border
uniform vec4 _PlacePool;
uniform float _Crossing = -1000.0;

void surface(inout Surface s) {
    vec2 p = localPosition.xz;
    float far = distance(worldPosition.xz, CameraPosition.xz);
    vec4 tile = texture(_MainTex, p * 0.2);
    float broad = tile.r - 0.5, fine = (tile.g - 0.5) * (1.0 - smoothstep(6.0, 18.0, far));
    float snow = _PlaceWeather.z, wet = _PlaceWeather.y;

#ifdef COBBLES
    float near = 1.0 - smoothstep(5.0, 17.0, far);
    vec3 color = _Path.rgb * (1.0 + (tile.a - 0.5) * vec3(0.42, 0.34, 0.24) * near) * (1.0 + 0.1 * cut(0.5, tile.b + fine * 0.9) * near);
    float joint = (1.0 - cut(0.17 + fine * 0.12, tile.b)) * near;
    color = mix(color, mix(_Turf.rgb, SnowColor, snow), joint);
    color = mix(color, SnowColor, snow * cut(1.5, abs(p.x) + broad * 4.0 + fine));
    float open = 1.0;
#else
    float winding = 0.55 * sin((p.y - 3.0) * 0.33) * smoothstep(2.0, 9.0, abs(p.y - 2.0));
    float aside = min(abs(p.x + winding), abs(p.y - _Crossing + 0.4 * sin(p.x * 0.4))) - _Path.a + broad * 1.3 + fine * 0.55;
    float open = 1.0 - cut(0.0, aside);
    vec3 path = _Path.rgb * (1.0 + 0.07 * cut(0.1, fine + broad * 0.3) - 0.12 * cut(-0.17, aside) - 0.08 * cut(0.2, -fine));
    vec3 turf = _Turf.rgb * (0.8 + 0.2 * cut(0.09, aside)) * (1.0 + vec3(0.2, 0.13, 0.0) * cut(0.06, fine * 0.7 - broad));
    vec3 color = mix(mix(turf, SnowColor * (0.9 + 0.1 * cut(0.0, fine - broad)), snow),
        mix(path, SnowColor * 0.84, snow * (0.35 + 0.5 * cut(0.04, broad + fine))), open);
#endif

    float pool = length((worldPosition.xz - _PlacePool.xz) / vec2(1.8, 2.6)) + (broad * 0.5 + fine * 0.25) * _Turf.a;
    // Outside the lit area there are patches of sunlight.
    pool = min(pool, 2.0 + broad * 1.6 + fine * 0.4 - smoothstep(3.0, 6.0, length(worldPosition.xz - _PlacePool.xz + vec2(0, 0.7))));
    float light = 0.3 * (1.0 - cut(0.95, pool)) + 0.25 * (1.0 - cut(0.66, pool)) + 0.45 * (1.0 - smoothstep(0.2, 1.5, pool));
    light = mix(light, 0.62, smoothstep(6.0, 11.0, far));
#ifdef ACTOR_SHADOW
#ifdef EFFECTS
    if (uv.y < 0.0)
        discard;
#endif
    light = mix(light, light * 0.3 - 0.1, uv.x);
#endif
    color *= (mix(0.9 * _PlaceShade.rgb, 1.1 * _PlaceSun.rgb, light) + lamplight(worldPosition)) * (1.0 - 0.2 * wet);

    vec3 mirrored = mix(_PlaceHaze.rgb, _PlaceGlow.rgb,
        0.75 * (1.0 - smoothstep(0.0, 0.3, abs(dot(worldPosition - CameraPosition.xyz, vec3(View[0][0], 0, View[2][0]))) / far)));
    float puddle = wet * open * cut(0.2 - 0.08 * wet, -broad + fine * 0.25);
    float ring = fract(tile.b * 1.2 + Time * 1.3 + tile.a * 7.0);
    color = mix(color, mirrored * (0.6 + 0.35 * light + 0.14 * step(0.86, ring) * step(0.35, tile.b)), puddle * 0.8);

#ifdef WATER
    float depth = p.y - 6.2 + 0.7 * sin(p.x * 0.45 + 1.0) + broad * 0.8 + 0.16 * sin(Time * 0.9 + p.x);
    float waves = sin(log(max(depth, 0.0) + 1.5) * 26.0 + Time * 1.1 + 2.2 * sin(p.x * 9.0 / sqrt(far) + p.y * 0.9)) + broad * 3.0;
    vec3 water = mix(vec3(0.25, 0.56, 0.62) * mix(_PlaceShade.rgb, _PlaceSun.rgb, 0.6), mirrored, 0.2 + 0.4 * smoothstep(0.0, 12.0, depth));
    water = mix(water, mirrored * 1.12, 0.75 * cut(0.85, waves) * (1.0 - smoothstep(12.0, 45.0, far)));
    water = mix(_PlaceSun.rgb, water, cut(0.2 + fine * 0.6, depth));
    color = mix(color * (1.0 - 0.16 * cut(-0.55, depth)), water, cut(0.0, depth));
#endif
    showAsItIs(s, framed(hazed(color, worldPosition), worldPosition));
}
#endif
