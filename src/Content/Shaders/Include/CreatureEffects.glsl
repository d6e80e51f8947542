// Effects on a creature in a fight, shared by its skin, outline, eyes and shadow. uv.y contains noise in the shape of blots.
uniform float _Height;             // of the model; 0 if it does not stand on the ground
uniform float _WindUp;
uniform float _Burning;
uniform float _Amount;             // dissolved fraction
uniform float _EmissiveBlink;      // 5 for a hit; values up to 2 are the brightness of the surroundings
uniform float _diffuseBlendAmount; // strength of the curse effect
uniform float _MistHeight;         // height below which a ghost fades into mist
uniform vec4 _FadeColor = vec4(0);

const vec3 MistColor = vec3(0.47, 0.90, 0.85);
const vec3 CurseColor = vec3(0.52, 1.0, 0.42);

// The light on a sword's edges: how far it has run from the guard (0) to the tip (1), and its strength.
uniform vec4 _EdgeLight = vec4(0);

float hitFlash() { return smoothstep(2.0, 5.0, _EmissiveBlink); }

// Negative where the model has dissolved: from top to bottom, in blots.
float remaining(vec3 local, float blots) {
    float height = _Height > 0.0 ? clamp(local.y / _Height, 0.0, 1.0) : 0.5;
    return 0.62 * blots + 0.38 * (1.0 - height) + 0.1 - _Amount * 1.1;
}

// 1 or more where a ghost is opaque, about 0 at the ground.
float aboveMist(vec3 local) {
    if (_MistHeight <= 0.0) return 2.0;
    float around = local.x * 17.0 + local.z * 13.0;
    return local.y / _MistHeight + 0.075 * sin(around + Time * 1.9) + 0.05 * sin(around * 2.3 - Time * 2.7);
}

// 1 on the part of the blade that the light has reached.
float edgeLight(float height) { return step(0.12, height) * step(height, 0.12 + 0.95 * _EdgeLight.x); }

// The bright end of the light, while it is running.
float edgeLightHead(float height) {
    float behind = 0.12 + 0.95 * _EdgeLight.x - height;
    return step(0.12, height) * step(0.0, behind) * (1.0 - smoothstep(0.02, 0.10, behind)) * step(_EdgeLight.x, 0.999);
}

#ifdef VERTEX_STAGE
// Opacity of fog in front of a creature. Calculated per vertex, because creatures are small.
float fogAt(vec3 position) {
    return FogRange.y > 0.0 ? smoothstep(FogRange.x, FogRange.y, distance(CameraPosition.xyz, position)) * FogColor.w : 0.0;
}

// Monsters on the map are enlarged several times.
float modelScale() {
#ifdef SKINNED
    return length(BoneRows[inBones.x * 3u].xyz);
#else
    return length(World[0].xyz);
#endif
}
#endif
