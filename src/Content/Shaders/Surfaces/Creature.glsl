// Living things: painted skin and fur over vertex colours. The colour's alpha below one half makes it shine like horn or
// wet flesh; 0 glows, as eyes do.
uniform float _Fur = 0.5;
uniform float _Outline;
uniform vec4 _OutlineColor = vec4(0, 0, 0, 1);
uniform float _EmissiveBlink;
uniform vec4 _FadeColor = vec4(0);
uniform float _diffuseBlendAmount; // how far a curse has come through the skin
uniform float _Amount;          // how much of it has burnt away
uniform float _MistHeight = 1.0; // with MIST: it thins out below this height, as ghosts do
uniform vec4 _MistColor = vec4(0.55, 0.75, 0.85, 1);
uniform vec4 _DissolveColor = vec4(0.95, 0.55, 0.2, 1);

void surface(inout Surface s) {
    vec3 p = localPosition;
    float broad = noise(p * 8.0);
    float strands = noise(p * vec3(38.0, 10.0, 38.0) + broad * 3.0);
    vec4 pores = grain(p * 34.0);
    vec4 sweeps = grain(p * 11.0 + 3.0);
    float fine = pores.a;
    float stroke = (strands - 0.5) * 0.4 * _Fur + (fine - 0.5) * 0.18;
    // Skin is never of one colour: blood shows here, bone there.
    s.color *= 1.0 + stroke + (broad - 0.5) * vec3(0.36, 0.22, 0.16);
    float gloss = 1.0 - smoothstep(0.2, 0.75, vertexColor.a);
    s.gloss = gloss * 0.7;
    s.rim = 0.4 * (1.0 - 0.55 * _Fur);
    // Bumps follow the strokes, so that light breaks on them; and the edge of the shade is drawn by hand.
    s.normal = normalize(s.normal + ((pores.rgb - 0.5) * (0.25 + 0.3 * _Fur) + (sweeps.rgb - 0.5) * 0.35) * (1.0 - gloss));
    s.blood = 0.45 * (1.0 - _Fur);
    if (vertexColor.a < 0.1)
        s.glow = s.color * mix(0.55, 1.5, max(dot(s.normal, normalize(CameraPosition.xyz - worldPosition)), 0.0));
    s.glow += vec3(_EmissiveBlink * 0.12);
    s.alpha = _Color.a;
    if (_diffuseBlendAmount > 0.0) {
        float vein = 1.0 - smoothstep(0.0, 0.11, abs(noise(p * vec3(16.0, 9.0, 16.0) + broad) - 0.5));
        s.color = mix(s.color, s.color * 0.45 + vec3(0.03, 0.045, 0.05), _diffuseBlendAmount * 0.7);
        s.glow += vec3(0.16, 0.30, 0.22) * vein * _diffuseBlendAmount * (0.8 + 0.4 * sin(Time * 1.7 + p.y * 5.0));
    }
    s.color = mix(s.color, _FadeColor.rgb, _FadeColor.a);
#ifdef MIST
    float high = p.y / _MistHeight + (noise(vec3(p.x * 5.0, p.y * 3.0 - Time * 0.8, p.z * 5.0)) - 0.5) * 0.7;
    float through = 1.0 - max(dot(s.normal, normalize(CameraPosition.xyz - worldPosition)), 0.0);
    s.alpha = smoothstep(0.05, 0.9, high) * mix(0.62, 1.0, through);
    if (vertexColor.a < 0.1)
        s.alpha = 1.0;
    s.glow += _MistColor.rgb * (0.12 + 0.5 * through * through);
    s.blood = 0.0;
#endif
    // The width of the outline, some hundredths of a metre, tells how brightly the rims are lit.
    if (_Outline > 0.0) {
        vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
        s.glow += _OutlineColor.rgb * pow(_Outline * 20.0, 0.3) * pow(1.0 - max(dot(s.normal, toEye), 0.0), 2.5);
    }
    if (_Amount > 0.0) {
        float burn = noise(p * 11.0) * 0.7 + fine * 0.3 - _Amount * 1.1;
        if (burn < 0.0)
            discard;
        s.glow += _DissolveColor.rgb * smoothstep(0.09, 0.0, burn) * 1.4;
    }
}
