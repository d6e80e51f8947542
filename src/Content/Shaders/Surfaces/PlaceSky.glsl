// The sky of a location: a dome around the camera with a painted mask. Red: clouds, which drift. Green: nearness of the skyline.
// Blue: stars.
#define HAS_VERTEX
#define UNLIT

#ifdef VERTEX_STAGE
void vertex(inout Corner c) {
    c.local = c.position - c.origin;
    c.position = c.local + vec3(CameraPosition.x, 0, CameraPosition.z);
}
#else
#include Place
uniform vec4 _PlaceDisc; // direction of the sun or moon; w: its radius
uniform vec4 _PlaceSky;  // stars, clouds, visibility of the disc, visibility of the skyline

void surface(inout Surface s) {
    vec3 direction = normalize(localPosition);
    vec2 at = vec2(uv.x, clamp(uv.y, 0.002, 0.998));
    vec3 mask = vec3(texture(_MainTex, at + _MainTexArea.zw).r, texture(_MainTex, at).gb);
    vec3 low = air(direction);
    float high = smoothstep(0.08, 0.66, direction.y);
    vec3 bare = mix(low, _PlaceZenith.rgb, high * 0.85);
    vec3 color = mix(low, _PlaceZenith.rgb, high);
    color += mask.b * _PlaceSky.x * (0.5 + abs(fract(Time * 0.32 + uv.x * 143.0) - 0.5)) * (1.0 - mask.r);

    vec3 off = (direction - _PlaceDisc.xyz) / _PlaceDisc.w;
    float disc = length(off);
    color = mix(color, _PlaceGlow.rgb, _PlaceSky.z * (0.55 / (1.0 + disc * disc * 0.3) + 0.08 * (1.0 - cut(1.55, disc))));
    float seas = min(min(length(off.xy - vec2(0.3, 0.25)) - 0.3, length(off.xy + vec2(0.3, 0.38)) - 0.2),
        length(off.xy - vec2(-0.38, 0.3)) - 0.12);
    vec3 face = mix(_PlaceGlow.rgb, vec3(1), 0.7) * (1.0 - 0.09 * _PlaceSky.x * (1.0 - cut(0.0, seas)));
    float shine = _PlaceSky.z * (1.0 - cut(1.0, disc));

    vec3 cloud = mix(mix(_PlaceGlow.rgb, _PlaceHaze.rgb, high * 0.8), _PlaceFar.rgb, max(_PlaceSky.y - 0.7, 0.0) * 2.6);
    color = mix(color, cloud, mask.r * _PlaceSky.y);
    color = mix(color, mix(bare, _PlaceFar.rgb, mask.g * _PlaceSky.w * smoothstep(0.0, 0.03, direction.y)), min(mask.g * 14.0, 1.0));
    // Blended after the dark image edges, which would turn the sun grey.
    shine *= (1.0 - mask.r * 0.5) * (1.0 - min(mask.g * 14.0, 1.0)) * (1.0 - 0.5 * _PlaceAlarm) * (1.0 - _FadeColor.a);
    showAsItIs(s, mix(framed(color, worldPosition), face, shine));
}
#endif
