// The alpha of the window's picture. While the camera moves on the map, it tells LastSamples.glsl where the samples of a pixel are in the last
// picture: 1 is for what stands still, 0.85 to 0.99 for a house that is being lowered or rises, and 0.996 for the storeys of one that rises. What
// is transparent lowers alpha, and particles lower it to 0.78, however faint they are.

// Also while the camera rests, and in fights, where these are the only marks.
float markOfParticle(float alpha) { return 0.22 * min(alpha * 16.0, 1.0); }
float particleIn(float mark) { return (1.0 - mark) * 8.0; }

// 1 for what is solid.
float standsStill(float mark) { return clamp(mark * 20.0 - 15.8, 0.0, 1.0); }

// How much higher a house was in the last picture, as a part of its height. Squares make small values exact. Otherwise, the house would be moved to
// a wrong place in each picture, and its roof would be smeared.
const float MaxLowering = 0.12;
float loweringOf(float mark) {
    float root = mark > 0.84 && mark < 0.994 ? (round(mark * 255.0) - 235.0) / 18.0 : 0.0;
    return MaxLowering * root * abs(root);
}
float markOfLowering(float lowering) {
    return lowering == 0.0 ? 1.0 : (235.0 + 18.0 * sign(lowering) * sqrt(min(abs(lowering) / MaxLowering, 1.0))) / 255.0;
}

// Storeys do not move with their house, but new ones appear while it rises. If it rises slowly, nobody sees that.
bool mayBeNewStorey(float mark) { return mark > 0.994 && mark < 0.998; }
float markOfStorey(float lowering) { return lowering < -0.02 ? 254.0 / 255.0 : 1.0; }
