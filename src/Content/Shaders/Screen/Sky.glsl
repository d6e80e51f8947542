// The sky, drawn behind everything else.
vec4 picture(vec2 uv) {
    vec4 far = InverseViewProjection * vec4(uv * 2.0 - 1.0, 1, 1);
    vec3 direction = normalize(far.xyz / far.w - CameraPosition.xyz);
    vec3 sky = skyToward(direction);
    // Thin clouds, stretched along the horizon.
    if (direction.y > 0.01) {
        vec2 at = direction.xz / (direction.y + 0.18);
        float cloud = noise(at * vec2(1.2, 2.6) + Time * 0.004) * 0.6 + noise(at * vec2(2.9, 6.0) - Time * 0.006) * 0.28 + noise(at * 12.0) * 0.12;
        cloud = smoothstep(0.5, 0.82, cloud) * smoothstep(0.01, 0.2, direction.y);
        vec3 lit = mix(HorizonColor.rgb * 1.12, toScreen(SunColor.rgb), 0.35);
        sky = mix(sky, lit, cloud * 0.55);
    }
    return vec4(sky + (noise(gl_FragCoord.xy) - 0.5) / 160.0, 1);
}
