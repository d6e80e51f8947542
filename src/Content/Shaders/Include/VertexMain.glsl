void main() {
    Corner c;
    c.uv = inUv;
    c.color = inColor;
    c.local = inPosition;
#ifdef PARTICLES
    vec3 right = vec3(View[0][0], View[1][0], View[2][0]);
    vec3 up = vec3(View[0][1], View[1][1], View[2][1]);
    float s = sin(inStretch.w), k = cos(inStretch.w);
    vec2 at = vec2(inPosition.x * k - inPosition.y * s, inPosition.x * s + inPosition.y * k) * inCenter.w;
    float length2 = dot(inStretch.xyz, inStretch.xyz), narrowing = 1.0;
    if (length2 > 1e-8) {
        vec3 along = inStretch.xyz;
        vec3 toEye = normalize(CameraPosition.xyz - inCenter.xyz);
        vec3 side = normalize(cross(toEye, along));
        float width = rainWidth(inCenter.w, inCenter.xyz);
        narrowing = inCenter.w / max(width, 1e-6);
        c.position = inCenter.xyz + side * inPosition.x * width + along * inPosition.y + normalize(along) * inPosition.y * inCenter.w;
    } else {
        c.position = inCenter.xyz + right * at.x + up * at.y;
    }
    c.normal = normalize(CameraPosition.xyz - inCenter.xyz);
    c.color *= inTint * vec4(1, 1, 1, narrowing);
    c.origin = inCenter.xyz;
#else
    mat4 place = World;
#ifdef SKINNED
    place = boneOf(inBones.x) * inWeights.x + boneOf(inBones.y) * inWeights.y + boneOf(inBones.z) * inWeights.z + boneOf(inBones.w) * inWeights.w;
#endif
#ifdef INSTANCED
    place = World * inPlace;
#endif
    c.position = (place * vec4(inPosition, 1)).xyz;
    // Exact for uniform scales, and a good approximation for others.
    c.normal = normalize(mat3(place) * inNormal);
    c.origin = place[3].xyz;
#endif
#ifdef HAS_VERTEX
    vertex(c);
#endif
    worldPosition = c.position;
    localPosition = c.local;
    worldNormal = c.normal;
    uv = c.uv;
    vertexColor = c.color;
#ifdef SHADOW
    gl_Position = SunViewProjection * vec4(c.position, 1);
#else
    gl_Position = ViewProjection * vec4(c.position, 1);
#endif
}
