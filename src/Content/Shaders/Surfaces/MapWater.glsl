// Rivers and lakes: two layers of waves that reflect the sky and the sun.
#define UNLIT
#define HAS_VERTEX
#include MapGround

#ifdef VERTEX_STAGE
out vec2 flow; // twice the angle of the nearest banks, because both directions along them are the same

void vertex(inout Corner c) {
    vec2 axis = vec2(0), toOpen = vec2(0);
    for (int i = 0; i < 16; i++) {
        float angle = float(i) * 0.7853982;
        vec2 way = vec2(cos(angle), sin(angle));
        // The second ring is for the middle of wide rivers.
        float reach = i < 8 ? 22.0 : 46.0;
        float water = textureLod(_GlobalMask, onMask(c.position.xz + way * reach), 0.0).b;
        axis += water * vec2(cos(2.0 * angle), sin(2.0 * angle));
        toOpen += water * way;
    }
    flow = axis - vec2(toOpen.x * toOpen.x - toOpen.y * toOpen.y, 2.0 * toOpen.x * toOpen.y) + vec2(1e-3, 0);
}
#else
in vec2 flow;
const vec3 Deep = vec3(0.16, 0.37, 0.46);
const vec3 Shallow = vec3(0.38, 0.60, 0.55);
uniform float _WindStrength = 1;

// Returns long strokes in one of eight directions.
float strokes(vec2 p, float direction) {
    float angle = mod(direction, 8.0) * 0.3926991;
    vec2 along = vec2(cos(angle), sin(angle));
    // Whole steps, so that they repeat with the ground.
    const float Step = 32.0 / 5120.0;
    vec2 at = vec2(dot(p, round(along * 0.09 / Step) * Step), dot(p, round(vec2(-along.y, along.x) * 0.8 / Step) * Step)) - 0.5;
    // Staggered, or they would all end in the same line.
    at.x += sin(at.y * 2.3) * 0.4 + sin(at.y * 0.7) * 0.6;
    // Smoother than linear interpolation, whose diamonds would be visible.
    vec2 between = fract(at);
    return textureLod(FlatGrain, (floor(at) + between * between * (3.0 - 2.0 * between) + 0.5) / 32.0, 0.0).g;
}

void surface(inout Surface s) {
    vec2 p = worldPosition.xz;
    float t = Time * (0.7 + 0.3 * _WindStrength);
    vec4 wide = grain(vec3(p * 0.15 + vec2(t * 0.12, t * 0.06), t * 0.35));
    vec4 small = grain(vec3(p * 0.55 - vec2(t * 0.25, t * 0.15), 11.0 + t * 0.6));
    float away = distance(worldPosition, CameraPosition.xyz);
    float far = smoothstep(60.0, 600.0, away);
    vec2 slope = ((wide.rg - 0.5) * 0.34 + (small.rg - 0.5) * 0.46 * (1.0 - far)) * (0.75 + 0.25 * _WindStrength);
    vec3 normal = normalize(vec3(slope.x, 1.0, slope.y));
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);

    // Shallow within a few metres of land.
    vec2 at = onMask(p);
    float open = around(_GlobalMask, at, 2.0 + 7.0 * small.b).b;
    float depth = smoothstep(0.55, 1.0, texture(_GlobalMask, at).b);
    vec3 day = toScreen(SunColor.rgb * 0.45 + SkyColor.rgb * 0.9);
    vec3 color = mix(Shallow, Deep, clamp(open * 1.6 - 0.85 + wide.b * 0.4, 0.0, 1.0)) * day;
    float mirror = 0.14 + 0.8 * pow(1.0 - max(dot(normal, toEye), 0.0), 3.0);
    color = mix(color, skyToward(reflect(-toEye, normal)), mirror);
    // Highlights in the shape of brush strokes along the banks. Of two directions, each changes while the other one is visible.
    float way = fract(atan(flow.y, flow.x) / 6.2831853) * 8.0;
    float even = 2.0 * floor(way * 0.5 + 0.5);
    vec2 drift = p + wide.gb * 1.6;
    float stroke = mix(strokes(drift, even), strokes(drift, 2.0 * floor(way * 0.5) + 1.0), abs(way - even));
    // They fade where they would be thinner than a pixel, and beside the player, where they would be slabs.
    float pixel = (fwidth(p.x) + fwidth(p.y)) * Picture.z;
    float line = smoothstep(0.57, 0.7, stroke) * smoothstep(0.4, 0.62, wide.r)
        * smoothstep(50.0, 150.0, away) * (1.0 - smoothstep(0.25, 0.9, pixel));
    color += HorizonColor.rgb * 0.16 * line * (1.0 - 0.7 * far);
    vec3 half_ = normalize(toEye - SunDirection.xyz);
    color += toScreen(SunColor.rgb) * pow(max(dot(normal, half_), 0.0), 70.0) * (0.1 + line) * 0.8;
    // Foam along the banks, whose width changes slowly.
    float foam = smoothstep(0.5, 0.85, 1.0 - depth + (small.a - 0.5) * 0.7 + sin(t * 0.8 + p.x * 0.2) * 0.06);
    s.color = mix(color, day * 0.9, foam * 0.35);
}
#endif
