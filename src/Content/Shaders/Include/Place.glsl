// Atmosphere of a location: bright haze in the centre of the view, colours that fade with distance, and dark image edges.
// All colours are multiplied without conversion to linear values. The uniforms are set by PlaceLook.
#include Cut
uniform vec4 _PlaceZenith, _PlaceHaze, _PlaceGlow, _PlaceFar, _PlaceDark, _PlaceSun, _PlaceShade;
uniform vec4 _PlaceWeather; // 1 / depth of the haze, wetness, snow, brightness of lamps and windows
uniform float _PlaceAlarm;  // darkens the surroundings while the monster prepares an attack
uniform vec4 _LampA, _LampB, _LampC;
uniform vec4 _Fire = vec4(0); // position and strength of an open fire, or of a ghost
uniform vec4 _FireColor = vec4(0.7, 0.34, 0.1, 0.1); // alpha: how quickly it fades with the distance
uniform float _FireByDay = 0.2; // its strength in daylight
uniform vec4 _FadeColor = vec4(0);

const vec3 LampColor = vec3(1.0, 0.74, 0.36);
const vec3 SnowColor = vec3(0.93, 0.96, 1.0);

vec3 air(vec3 direction) {
    vec3 ahead = normalize(vec3(View[0][2], 0.13, View[2][2]));
    float off = (1.0 - dot(direction, ahead)) * 21.0;
    return mix(_PlaceHaze.rgb, _PlaceGlow.rgb, 1.0 / (1.0 + off * (0.5 + 0.5 * off)));
}

vec3 hazed(vec3 color, vec3 position) {
    vec3 way = position - CameraPosition.xyz;
    float far = length(way);
    float x = max(far - 4.2, 0.0) * _PlaceWeather.x * mix(2.2, 1.0, clamp(position.y * 0.8, 0.0, 1.0));
    float h = x / (1.0 + x);
    return mix(color, mix(_PlaceFar.rgb, air(way / far), min(0.2 + h, 1.0)), min(1.35 * h, 1.0));
}

float lampAt(vec4 lamp, vec3 position) {
    vec3 way = (position - lamp.xyz) * vec3(1.0, 0.55, 1.0);
    return lamp.w * max(1.0 - dot(way, way) * 0.11, 0.0);
}

vec3 lamplight(vec3 position) {
#ifndef LAMPS
    return vec3(0);
#else
    float light = lampAt(_LampA, position) + lampAt(_LampB, position) + lampAt(_LampC, position);
    vec3 fromFire = (position - _Fire.xyz) * vec3(1.0, 0.7, 1.0);
    float fire = max(1.0 - dot(fromFire, fromFire) * _FireColor.a, 0.0);
    return LampColor * _PlaceWeather.w * light * light * 0.85
        + _FireColor.rgb * _Fire.w * fire * fire * mix(_FireByDay, 0.9, _PlaceWeather.w);
#endif
}

vec3 framed(vec3 color, vec3 position) {
    vec4 clip = ViewProjection * vec4(position, 1);
    vec2 at = clip.xy / clip.w;
    float frame = smoothstep(0.42, 1.12, length(at / vec2(1.6, 1.05))) * (at.y > 0.0 ? 0.7 : 0.95);
    color *= mix(vec3(1), 2.1 * _PlaceDark.rgb, mix(frame, 1.0, 0.5 * _PlaceAlarm)) * (1.0 - 0.12 * _PlaceAlarm);
    return mix(color, _FadeColor.rgb, _FadeColor.a);
}

void showAsItIs(inout Surface s, vec3 color) {
    s.color = color;
    s.fog = 0.0;
}
