// Lowers houses and trees that would hide the avatar, or an object that the player can click, from the camera.
// Lowering.MayLower is a rough copy of the rule: change both together.
uniform vec4 _Avatar; // position; w: 0 if there is none
uniform vec4 _LastAvatar; // in the last picture
// x, z: position; y: radius; w: strength, from 0 (unused) to 1
uniform vec4 _Sight0;
uniform vec4 _Sight1;
uniform vec4 _Sight2;
uniform vec4 _Sight3;
uniform vec4 _Sight4;
uniform vec4 _Sight5;

#ifdef MARKS
out float lowering; // how much higher a house was in the last picture, as a part of its height
#endif

// Returns the fraction of an obstacle's height that remains. The obstacle is a circle, extended by `reach` in both directions of
// a line. The point of this line that hides the target most is used.
float duckedFor(vec4 target, vec2 eye, vec2 middle, vec2 line, float reach, float radius, float height) {
    if (target.w <= 0.0) return 1.0;
    vec2 toEye = eye - target.xz;
    float far = max(length(toEye), 1.0);
    toEye /= far;
    vec2 from = middle + line * clamp(dot(target.xz + toEye * radius - middle, line), -reach, reach) - target.xz;
    float along = dot(from, toEye);
    float aside = max(abs(from.x * toEye.y - from.y * toEye.x) - radius - 1.5, 0.0);
    float room = 1.0 + max(along - radius, 0.0) * CameraPosition.y / far + aside * 2.6;
    float inFront = smoothstep(-0.3 * radius, 0.5 * radius, along + target.y * 0.5);
    return mix(1.0, min(room / height, 1.0), inFront * smoothstep(0.0, 1.0, target.w));
}

// `ago` is 1 for the last picture, and 0 for this one.
float duckedAlong(float ago, vec2 middle, vec2 line, float reach, float radius, float height) {
    vec2 avatar = mix(_Avatar.xz, _LastAvatar.xz, ago), eye = CameraPosition.xz - CameraStep.xz * ago;
    if (_Avatar.w <= 0.0 || radius <= 0.0) return 1.0;
    float left = duckedFor(vec4(avatar.x, 0, avatar.y, 1), eye, middle, line, reach, radius, height);
    // All clickable objects are near the avatar.
    if (distance(middle, _Avatar.xz) > 150.0 + reach) return left;
    left = min(left, duckedFor(_Sight0, eye, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight1, eye, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight2, eye, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight3, eye, middle, line, reach, radius, height));
    left = min(left, duckedFor(_Sight4, eye, middle, line, reach, radius, height));
    return min(left, duckedFor(_Sight5, eye, middle, line, reach, radius, height));
}

float ducked(vec2 middle, float radius, float height) { return duckedAlong(0.0, middle, vec2(0), 0.0, radius, height); }

// See HouseLot.Packed for the four values of a house.
float duckedHouse(float ago) {
    int bytes = int(inExtra.z);
    float radius = float(bytes & 255) * 0.5;
    float reach = float((bytes >> 8) & 255);
    float angle = float(bytes >> 16) * 3.14159265 / 256.0;
    vec2 middle = (World * vec4(inExtra.x, 0, inExtra.y, 1)).xz;
    vec2 line = (World * vec4(cos(angle), 0, sin(angle), 0)).xz;
    return duckedAlong(ago, middle, line, reach, radius, inExtra.w);
}

// Lowers a corner of a house, and returns the fraction of its height that remains.
float lowerHouse(inout vec3 position) {
#ifdef MARKS
    // First for the last picture, if there is one, and then for this one. A branch instead of the loop would always cost as much as both.
    float left = 1.0, before, ago = CameraStep.w;
    do {
        before = left;
        left = duckedHouse(ago);
        ago -= 1.0;
    } while (ago > -0.5);
    lowering = CameraStep.w * (before / left - 1.0);
#else
    float left = duckedHouse(0.0);
#endif
    position.y *= left;
    return left;
}
