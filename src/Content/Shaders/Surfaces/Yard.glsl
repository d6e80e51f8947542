// The surroundings of the simulated phone, with the noise of a camera sensor. One keyword is set: PAVING, BRICKS, THINGS or LEAVES.
// The yard is a box, so the shadows of its walls are calculated without a shadow map. A vertex alpha of 0 is glass, lit at night.
// PAVING with CAST_SHADOW draws the shadow of an actor, as paving without sunlight.
#define KEEPS_NORMAL
#define HAS_VERTEX
#define HAS_EFFECTS
#define UNLIT

#ifdef VERTEX_STAGE
#include FlatShadow
void vertex(inout Corner c) {
#ifdef CAST_SHADOW
    layFlat(c);
    c.normal = vec3(0, 1, 0);
    c.color = vec4(1);
#endif
}
#else
uniform vec4 _YardSize;    // distance from the centre to a wall, height of the walls, height of the house along +z
uniform vec4 _YardLamp;    // position; w: from 0 (day) to 1 (night)
uniform vec4 _YardWeather; // overcast, wetness, snow

float inSun(vec3 p) {
    vec3 toSun = -SunDirection.xyz;
    vec2 reach = (_YardSize.x + 0.02 - p.xz * sign(toSun.xz)) / max(abs(toSun.xz), 1e-4);
    vec2 above = p.y + reach * toSun.y - vec2(_YardSize.y, toSun.z > 0.0 ? _YardSize.z : _YardSize.y);
    return smoothstep(-0.06, 0.06, min(above.x, above.y));
}

// Staggered rows of blocks. Returns the block's indices in xy; z is 0 in joints and 1 on blocks.
vec3 blocks(vec2 at, vec2 size, float joint) {
    vec2 cell = at / size;
    vec2 blur = fwidth(at) + 0.002;
    cell.x += floor(cell.y) * 0.43;
    vec2 inside = smoothstep(joint - blur, joint + blur, (0.5 - abs(fract(cell) - 0.5)) * size);
    return vec3(floor(cell), inside.x * inside.y);
}

void surface(inout Surface s) {
    vec3 p = worldPosition;
    float night = _YardLamp.w, wet = 0.0, open = 1.0;
#ifndef LEAVES
    vec4 broad = grain(p * 1.3), fine = grain(p * 34.0);
#endif
#if defined(PAVING)
    vec3 block = blocks(p.xz + (broad.gb - 0.5) * 0.03, vec2(0.52, 0.36), 0.006 + 0.008 * fine.b);
    vec4 own = chanceOf(vec3(block.xy, 3));
    vec3 stone = mix(vec3(0.57, 0.56, 0.54), vec3(0.66, 0.61, 0.54), own.r) * (0.76 + 0.14 * own.g + 0.16 * broad.r + 0.16 * fine.r);
    s.color = mix(mix(vec3(0.26, 0.24, 0.21), vec3(0.27, 0.36, 0.17), smoothstep(0.45, 0.6, broad.a)), stone, block.z);
    open = 0.6 + 0.4 * smoothstep(0.0, 0.9, _YardSize.x - max(abs(p.x), abs(p.z)));
    wet = _YardWeather.y * (0.35 + 0.65 * smoothstep(0.5, 0.62, broad.g));
#elif defined(BRICKS)
    vec3 block = blocks(vec2(p.x + p.z, p.y), vec2(0.25, 0.085), 0.006);
    vec3 brick = mix(vec3(0.50, 0.27, 0.20), vec3(0.68, 0.42, 0.29), chanceOf(vec3(block.xy, 5)).r);
    s.color = mix(vec3(0.62, 0.59, 0.53), brick, block.z) * (0.72 + 0.3 * broad.r + 0.2 * fine.r);
    open = 0.65 + 0.35 * smoothstep(0.0, 0.7, p.y);
#elif defined(THINGS)
    s.color *= 0.84 + 0.2 * broad.r + 0.1 * fine.r;
    open = (0.7 + 0.3 * smoothstep(0.0, 0.8, p.y)) * (1.0 - 0.35 * smoothstep(2.6, 3.15, p.y) * step(p.y, 3.2));
#endif
    s.color = mix(s.color * (1.0 - 0.3 * wet), vec3(0.9, 0.92, 0.96), _YardWeather.z * 0.75 * smoothstep(0.5, 0.9, s.normal.y));

    float outside = step(_YardSize.x + 0.1, max(abs(p.x), abs(p.z)));
    float sun = max(dot(s.normal, -SunDirection.xyz), 0.0) * max(inSun(p), outside);
    sun = mix(sun * 1.25, 0.3, _YardWeather.x) * (1.0 - 0.75 * night);
#ifdef CAST_SHADOW
#ifdef EFFECTS
    if (uv.y < 0.0)
        discard;
#endif
    sun *= 1.0 - uv.x;
    open *= 1.0 - 0.38 * uv.x;
#endif
    vec3 toLamp = _YardLamp.xyz - p;
    float lamp = night * 5.0 * (0.25 + max(dot(normalize(toLamp), s.normal), 0.0)) / (2.5 + dot(toLamp, toLamp));
    vec3 ambient = (SkyColor.rgb * 0.8 + GroundColor.rgb + SunColor.rgb * 0.14) * (1.0 - 0.45 * night);
    vec3 color = toLight(s.color) * (ambient * open + SunColor.rgb * sun + vec3(1.0, 0.68, 0.36) * lamp);
    float grazing = 1.0 - normalize(CameraPosition.xyz - p).y;
    color += toLight(HorizonColor.rgb) * wet * grazing * grazing * 0.5;
    vec3 glass = mix(toLight(ZenithColor.rgb) * 0.22 + 0.015, toLight(vertexColor.rgb), night);
    color = toScreen(mix(glass, color, step(0.5, vertexColor.a)));

    float speck = fract(sin(dot(gl_FragCoord.xy + fract(Time * 7.0) * 91.0, vec2(0.1271, 0.3117)) * 7.0) * 4375.85);
    s.color = color + (speck - 0.5) * (0.03 + 0.035 * night);
}
#endif
