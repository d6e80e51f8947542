// Masks of the ground around the player, rendered from above.
uniform sampler2D _GlobalMask;  // streets, green areas, water, type of area
uniform sampler2D _GlobalMask2; // houses
uniform sampler2D _GlobalNearby; // both, blurred by MapNearby.glsl
uniform float _mapPosX;
uniform float _mapPosZ;
uniform float _mapBounds = 500;
uniform float _RoadsBorderMin = 0.3;
uniform float _RoadsBorderMax = 0.7;
uniform float _ForestBorderMin = 0.3;
uniform float _ForestBorderMax = 0.7;
uniform float _WaterBorderMin = 0.3;
uniform float _WaterBorderMax = 0.7;

vec2 onMask(vec2 place) { return (place - vec2(_mapPosX, _mapPosZ)) / (2.0 * _mapBounds) + 0.5; }

// Returns 1 within the masks, and fades to 0 at their border.
float known(vec2 at) {
    vec2 rim = 1.0 - smoothstep(vec2(0.49), vec2(0.5), abs(at - 0.5));
    return rim.x * rim.y;
}

// Returns the average of a mask at four points at this distance.
vec4 around(sampler2D mask, vec2 at, float metres) {
    vec2 a = vec2(0.92, 0.38) * metres / (2.0 * _mapBounds), b = vec2(-a.y, a.x);
    return 0.25 * (texture(mask, at + a) + texture(mask, at - a) + texture(mask, at + b) + texture(mask, at - b));
}
