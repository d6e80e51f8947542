// Glowing eyes on quads in front of the head, so that brows and sockets do not cover them. Uv is in eye radii.
#define HAS_VERTEX
#define IS_CREATURE
#define UNLIT
#include CreatureEffects

#ifdef VERTEX_STAGE
out vec4 shape;

void vertex(inout Corner c) {
    vec3 toEye = normalize(CameraPosition.xyz - c.position);
    float radius = inExtra.x * modelScale();
    // Eyes that face away from the camera move back into the head, and fade.
    float seen = smoothstep(0.05, 0.45, dot(c.normal, toEye));
    c.position += toEye * radius * 3.6 * seen;
    shape = vec4(inExtra.yz, seen, max(inExtra.z, inExtra.w));
}
#else
#include Cut
in vec4 shape; // slope of the lid, whether it is round, visibility, whether it has no pupil
uniform float _EyesClosed;

void surface(inout Surface s) {
    float blink = (1.0 - smoothstep(0.008, 0.022, abs(fract(Time * 0.23) - 0.5))) * (1.0 - shape.y) * (1.0 - _WindUp);
    float closed = max(_EyesClosed, max(blink, hitFlash() * 0.5));
    vec2 p = vec2(uv.x, uv.y - uv.x * shape.x * 0.5 * (1.0 - shape.y));
    float oval = (length(p / mix(vec2(1.5, 0.95), vec2(1.05), shape.y)) - 1.0);
    float lid = uv.y - (uv.x * shape.x + mix(0.42 + 0.2 * _WindUp, 2.0, shape.y)) * (1.0 - closed) + closed * 1.2;
    float outside = max(oval, lid);

    vec3 tint = mix(vertexColor.rgb, CurseColor, _diffuseBlendAmount);
    vec3 pale = mix(tint, vec3(1.0, 1.0, 0.9), 0.62);
    vec3 color = mix(pale, tint, cut(0.72 + _WindUp * 0.5, length(p * vec2(0.9, 1.0) + vec2(0.1, 0.05))));
    float pupil = (1.0 - cut(1.0, length((uv + vec2(0.12, 0)) / vec2(0.2, 0.72)))) * (1.0 - _WindUp) * (1.0 - shape.w);
    const vec3 ink = vec3(0.05, 0.03, 0.05);
    color = mix(color, ink, max(pupil, cut(0.0, outside)));

    float border = cut(0.26, max(oval, lid - 0.12 - closed * 1.2));
    float halo = pow(max(1.0 - length(uv) / mix(4.0, 5.5, _WindUp), 0.0), 2.0) * mix(0.6, 1.2, _WindUp) * (1.0 - closed);
    s.color = mix(mix(color, tint, border), _FadeColor.rgb, _FadeColor.a * (1.0 - _diffuseBlendAmount));
    s.alpha = mix(1.0, min(halo, 0.8), border) * shape.z * (1.0 - smoothstep(0.15, 0.3, _Amount));
}
#endif
