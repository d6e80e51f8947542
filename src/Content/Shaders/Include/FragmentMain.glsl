#ifdef SHADOW
void main() {
#ifdef CUTOUT
    Surface s = Surface(_Color.rgb, 1.0, vec3(0, 1, 0), vec3(0), 0.0, 0.0, 0.0, 0.0, 1.0);
    surface(s);
    if (s.alpha < Cutoff)
        discard;
#endif
    result = vec4(1);
}
#else

float sunlight(vec3 position, vec3 normal) {
#ifndef SUN_SHADOWS
    return 1.0;
#else
    if (SunDirection.w <= 0.0 || ReceivesShadow == 0.0)
        return 1.0;
    float slope = 1.0 - abs(dot(normal, SunDirection.xyz));
    vec4 seen = SunViewProjection * vec4(position + normal * FogRange.z * (0.8 + 2.4 * slope), 1);
    vec3 at = seen.xyz * 0.5 + 0.5;
    vec2 edge = 1.0 - smoothstep(vec2(0.42), vec2(0.5), abs(at.xy - 0.5));
    if (edge.x * edge.y <= 0.0 || at.z > 1.0)
        return 1.0;
    float texel = 1.0 / float(textureSize(SunShadow, 0).x);
#ifdef SIMPLE
    float light = texture(SunShadow, vec3(at.xy - texel * 0.5, at.z)) + texture(SunShadow, vec3(at.xy + texel * 0.5, at.z));
    light *= 0.5;
#else
    float light = 0.0;
    light += texture(SunShadow, vec3(at.xy + vec2(-0.9, -0.4) * texel * 1.6, at.z));
    light += texture(SunShadow, vec3(at.xy + vec2(0.4, -0.9) * texel * 1.6, at.z));
    light += texture(SunShadow, vec3(at.xy + vec2(0.9, 0.4) * texel * 1.6, at.z));
    light += texture(SunShadow, vec3(at.xy + vec2(-0.4, 0.9) * texel * 1.6, at.z));
    light *= 0.25;
#endif
    return mix(1.0, light, SunDirection.w * edge.x * edge.y);
#endif
}

// Shadows of moving clouds.
uniform float _CloudShadows;

float cloudlight(vec3 position) {
    if (_CloudShadows <= 0.0)
        return 1.0;
    vec2 at = position.xz - SunDirection.xz / min(SunDirection.y, -0.2) * position.y;
#ifdef SOFTWARE
    // These clouds move without changing their shape.
    float cover = patternAt((at + Time * vec2(0.96, 0.48)) / CloudPeriod).a;
#else
    float cover = cloudCover(at, Time);
#endif
    return 1.0 - _CloudShadows * cover;
}

void main() {
#ifdef PLANE_CLIPPING
    if (dot(worldPosition, _Plane.xyz) + _Plane.w > 0.0)
        discard;
#endif
    vec3 normal = normalize(worldNormal);
    vec3 toEye = normalize(CameraPosition.xyz - worldPosition);
#if defined(DOUBLE_SIDED) && !defined(KEEPS_NORMAL)
    if (!gl_FrontFacing)
        normal = -normal;
#endif
    Surface s = Surface(_Color.rgb * vertexColor.rgb, _Color.a, normal, vec3(0), 0.0, 0.25, 0.0, 0.0, 1.0);
    surface(s);
#ifdef PLANE_CLIPPING
    if (!gl_FrontFacing)
        s.color = mix(_BackfaceColor.rgb, s.color, _BackfaceTexInfluence);
#endif
#ifdef CUTOUT
    // Alpha to coverage: pixels at the edge are partly covered, so that holes have smooth edges. That needs several samples.
    float blur = Picture.x > 0.0 ? 0.0 : fwidth(s.alpha);
    s.alpha = clamp((s.alpha - Cutoff) / max(blur, 0.001) + 0.5, 0.0, 1.0);
    if (s.alpha < 0.05)
        discard;
#endif
#ifdef UNLIT
    vec3 color = s.color;
#else
    float facing = dot(s.normal, -SunDirection.xyz);
    float shadow = sunlight(worldPosition, s.normal) * cloudlight(worldPosition);
    // Light extends slightly to the unlit side, and falls off in one soft step.
    float sun = smoothstep(-0.12, 0.72, facing) * shadow;
    sun += s.through * max(-facing, 0.0) * shadow;
    float up = s.normal.y * 0.5 + 0.5;
    vec3 warmth = vec3(0.5, 0.1, 0.04) * s.blood * smoothstep(-0.35, 0.05, facing) * (1.0 - smoothstep(0.1, 0.6, facing)) * shadow;
    vec3 light = SunColor.rgb * (sun + warmth) + mix(GroundColor.rgb, SkyColor.rgb, up);
#ifdef POINT_LIGHTS
    light += pointLight(s.normal);
#endif
    vec3 color = toLight(s.color) * light;
    float edge = 1.0 - max(dot(s.normal, toEye), 0.0);
    color += SkyColor.rgb * s.rim * smoothstep(0.55, 1.0, edge) * (0.35 + 0.65 * up);
    if (s.gloss > 0.0) {
        vec3 half_ = normalize(toEye - SunDirection.xyz);
        float shine = pow(max(dot(s.normal, half_), 0.0), mix(8.0, 90.0, s.gloss));
        color += SunColor.rgb * shine * s.gloss * shadow * 0.9;
        color += toLight(skyToward(reflect(-toEye, s.normal))) * s.gloss * edge * edge * 0.5;
    }
    color = toScreen(color + toLight(s.glow));
#endif
    if (FogRange.y > 0.0) {
        float far = smoothstep(FogRange.x, FogRange.y, distance(CameraPosition.xyz, worldPosition)) * FogColor.w * s.fog;
        color = mix(color, FogColor.rgb, far);
    }
#ifdef GRADED
    color = graded(color);
#endif
#ifdef MARKS
#ifdef IS_PARTICLE
    mark = vec4(markOfParticle(s.alpha));
#else
    mark = vec4(s.alpha);
#endif
#endif
    result = vec4(color, s.alpha);
}
#endif
