// Copies a depth texture of the same size.
vec4 picture(vec2 uv) {
    gl_FragDepth = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0).r;
    return vec4(0);
}
