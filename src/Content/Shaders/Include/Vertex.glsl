layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec3 inNormal;
layout(location = 2) in vec2 inUv;
layout(location = 3) in vec4 inColor;
layout(location = 10) in vec4 inExtra;

uniform mat4 World;

#ifdef SKINNED
layout(location = 4) in uvec4 inBones;
layout(location = 5) in vec4 inWeights;
// Three rows per bone. The fourth one is always 0, 0, 0, 1.
layout(std140) uniform Bones { vec4 BoneRows[1023]; };

mat4 boneOf(uint i) {
    vec4 x = BoneRows[i * 3u], y = BoneRows[i * 3u + 1u], z = BoneRows[i * 3u + 2u];
    return mat4(x.x, y.x, z.x, 0, x.y, y.y, z.y, 0, x.z, y.z, z.z, 0, x.w, y.w, z.w, 1);
}
#endif

#ifdef INSTANCED
layout(location = 6) in mat4 inPlace;
mat4 inPlaceOrOne() { return inPlace; }
#else
mat4 inPlaceOrOne() { return mat4(1); }
#endif

#ifdef PARTICLES
layout(location = 6) in vec4 inCenter;  // w: size
layout(location = 7) in vec4 inStretch; // w: rotation
layout(location = 8) in vec4 inTint;
#endif

struct Corner {
    vec3 position; // in world space
    vec3 normal;
    vec2 uv;
    vec4 color;
    vec3 local;    // position in model space
    vec3 origin;   // position of the object
};

// Metres from the lower to the upper edge of the picture, at the distance of this position.
float pictureHeightAt(vec3 position) {
    vec3 up = vec3(ViewProjection[0][1], ViewProjection[1][1], ViewProjection[2][1]);
    return 2.0 * (ViewProjection * vec4(position, 1)).w / length(up);
}

// Where the processor draws, a pixel has one sample, and thin rain would be dotted. So it is drawn two pixels wide, and must be fainter instead.
float rainWidth(float width, vec3 position) {
#ifdef MARKS
    return max(width, 1.5 * Picture.x * pictureHeightAt(position));
#else
    return width;
#endif
}

out vec3 worldPosition;
out vec3 localPosition;
out vec3 worldNormal;
out vec2 uv;
out vec4 vertexColor;
