// Houses and trees duck where they would hide the player from the camera, and rise again behind him.
uniform vec4 _Avatar; // where he stands; w: 0 = nobody does

// The share of its height that is left to something of this radius and height.
float ducked(vec2 middle, float radius, float height) {
    if (_Avatar.w <= 0.0 || radius <= 0.0) return 1.0;
    vec2 toEye = CameraPosition.xz - _Avatar.xz;
    float far = max(length(toEye), 1.0);
    toEye /= far;
    vec2 from = middle - _Avatar.xz;
    float along = dot(from, toEye);
    float aside = max(abs(from.x * toEye.y - from.y * toEye.x) - radius - 1.5, 0.0);
    float room = 4.2 + max(along - radius, 0.0) * CameraPosition.y / far + aside * 2.6;
    return mix(1.0, min(room / height, 1.0), smoothstep(-0.3 * radius, 0.5 * radius, along));
}

float duckedHouse() { return ducked((World * vec4(inExtra.x, 0, inExtra.y, 1)).xz, inExtra.z, inExtra.w); }
