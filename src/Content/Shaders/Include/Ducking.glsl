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

// A house counts with that part of it which is most in the way. Its four numbers are those of HouseLot.Packed.
float duckedHouse() {
    int bytes = int(inExtra.z);
    float radius = float(bytes & 255) * 0.5;
    float reach = float((bytes >> 8) & 255);
    float angle = float(bytes >> 16) * 3.14159265 / 256.0;
    vec2 middle = (World * vec4(inExtra.x, 0, inExtra.y, 1)).xz;
    vec2 line = (World * vec4(cos(angle), 0, sin(angle), 0)).xz;
    vec2 toEye = CameraPosition.xz - _Avatar.xz;
    vec2 before = _Avatar.xz + toEye * radius / max(length(toEye), 1.0);
    return ducked(middle + line * clamp(dot(before - middle, line), -reach, reach), radius, inExtra.w);
}
