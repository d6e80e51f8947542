// Lighting of people: three tones of sunlight, plus ambient light.
uniform float _MinLight = 0.13;    // minimum brightness at night
uniform float _PersonKey = 1.0;    // factor for sunlight; higher in scenes, whose light is adjusted to monsters
uniform float _diffuseBlendAmount; // strength of the curse effect
uniform float _Amount;             // burnt fraction
uniform vec4 _FadeColor = vec4(0);

float sunlight(vec3 position, vec3 normal);
float cloudlight(vec3 position);

// Samples the shadow map at a point nearer to the sun, so that a hat casts a shadow on the face but the nose does not.
float sunOnPerson(vec3 normal, float nearer) {
    // The avatar on the map is enlarged several times.
    float scale = length(fwidth(worldPosition)) / max(length(fwidth(localPosition)), 1e-6);
    float shadow = sunlight(worldPosition - SunDirection.xyz * (nearer * scale + FogRange.z * 3.0), normal);
    return smoothstep(0.2, 0.8, shadow) * cloudlight(worldPosition);
}

vec3 personLight(vec3 normal, vec3 toEye, float facing, float shadow, float skin) {
    vec3 shade = mix(vec3(0.17, 0.13, 0.15), vec3(0.26, 0.16, 0.155), skin) * (1.0 + 0.3 * max(dot(normal, toEye), 0.0));
    float lit = smoothstep(0.08 - 0.08 * skin, 0.26 + 0.04 * skin, facing) * shadow;
    vec3 sun = mix(shade, vec3(0.56), lit) + mix(0.15, 0.08, skin) * smoothstep(0.62, 0.8, facing) * shadow;
    sun.r += skin * 0.22 * lit * (1.0 - lit);
    vec3 light = SunColor.rgb * _PersonKey * sun + 0.8 * mix(GroundColor.rgb, SkyColor.rgb, normal.y * 0.5 + 0.5);
    light += vec3(1.0, 0.88, 0.78) * max(_MinLight - dot(light, vec3(0.2)), 0.0) * (0.75 + 0.5 * lit + 0.3 * normal.y);
    light += pointLight(normal);
    float rim = smoothstep(0.56, 0.7, 1.0 - dot(normal, toEye)) * (1.0 - lit);
    return light + SkyColor.rgb * rim * 0.9;
}

// Applies curse, burning and fading, and sets the final colour.
void finishPerson(inout Surface s, vec3 color, float blot) {
    float vein = 1.0 - smoothstep(0.0, 0.05, abs(blot - 0.5));
    color = mix(color, color * vec3(0.3, 0.38, 0.38) + vec3(0.03, 0.12, 0.06) * vein * (0.8 + 0.4 * sin(Time * 1.7)), _diffuseBlendAmount * 0.8);
    if (_Amount > 0.0) {
        float burn = blot - _Amount * 1.1;
        if (burn < 0.0)
            discard;
        color += vec3(1.6, 0.5, 0.08) * (1.0 - smoothstep(0.0, 0.09, burn));
    }
    s.color = mix(toScreen(color), _FadeColor.rgb, _FadeColor.a);
}
