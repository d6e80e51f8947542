// Lowers houses and trees that would hide the avatar, or an object that the player can click, from the camera.
// Lowering.MayLower is a rough copy of the rule: change both together.
uniform vec4 _Avatar; // position; w: 0 if there is none
// x, z: position; y: radius; w: strength, from 0 (unused) to 1
uniform vec4 _Sight0;
uniform vec4 _Sight1;
uniform vec4 _Sight2;
uniform vec4 _Sight3;
uniform vec4 _Sight4;
uniform vec4 _Sight5;

// Returns the fraction of an obstacle's height that remains. The obstacle is a circle, extended by `reach` in both directions of
// a line. The point of this line that hides the target most is used.
float duckedFor(vec4 target, vec2 middle, vec2 line, float reach, float radius, float height) {
    if (target.w <= 0.0) return 1.0;
    vec2 toEye = CameraPosition.xz - target.xz;
    float far = max(length(toEye), 1.0);
    toEye /= far;
    vec2 from = middle + line * clamp(dot(target.xz + toEye * radius - middle, line), -reach, reach) - target.xz;
    float along = dot(from, toEye);
    float aside = max(abs(from.x * toEye.y - from.y * toEye.x) - radius - 1.5, 0.0);
    float room = 4.2 + max(along - radius, 0.0) * CameraPosition.y / far + aside * 2.6;
    float inFront = smoothstep(-0.3 * radius, 0.5 * radius, along + target.y * 0.5);
    return mix(1.0, min(room / height, 1.0), inFront * smoothstep(0.0, 1.0, target.w));
}

float duckedAlong(vec2 middle, vec2 line, float reach, float radius, float height) {
    if (_Avatar.w <= 0.0 || radius <= 0.0) return 1.0;
    float left = duckedFor(vec4(_Avatar.x, 0, _Avatar.z, 1), middle, line, reach, radius, height);
    // All clickable objects are near the avatar.
    if (distance(middle, _Avatar.xz) > 150.0 + reach) return left;
    left = min(left, duckedFor(_Sight0, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight1, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight2, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight3, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight4, middle, line, reach, radius, height));
    return min(left, duckedFor(_Sight5, middle, line, reach, radius, height));
}

float ducked(vec2 middle, float radius, float height) { return duckedAlong(middle, vec2(0), 0.0, radius, height); }

// See HouseLot.Packed for the four values of a house.
float duckedHouse() {
    int bytes = int(inExtra.z);
    float radius = float(bytes & 255) * 0.5;
    float reach = float((bytes >> 8) & 255);
    float angle = float(bytes >> 16) * 3.14159265 / 256.0;
    vec2 middle = (World * vec4(inExtra.x, 0, inExtra.y, 1)).xz;
    vec2 line = (World * vec4(cos(angle), 0, sin(angle), 0)).xz;
    return duckedAlong(middle, line, reach, radius, inExtra.w);
}
