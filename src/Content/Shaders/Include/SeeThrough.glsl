// Houses and trees open up where they would hide the player from the camera.
uniform vec4 _Avatar; // where he is; w: how wide the opening is, 0 = none

void openBeforeAvatar() {
    if (_Avatar.w <= 0.0)
        return;
    vec3 way = _Avatar.xyz - CameraPosition.xyz;
    float far = length(way);
    way /= far;
    vec3 here = worldPosition - CameraPosition.xyz;
    float along = dot(here, way);
    if (along > far - 1.0)
        return;
    float aside = length(here - way * along) / (_Avatar.w * (0.35 + 0.65 * along / far));
    // A pattern of dots instead of half-clear walls: it needs no order.
    ivec2 dot_ = ivec2(gl_FragCoord.xy) & 3;
    float step_ = float((dot_.x * 5 + dot_.y * 7 + (dot_.x ^ dot_.y) * 3) & 15) / 16.0;
    if (smoothstep(0.6, 1.0, aside) <= step_)
        discard;
}
