// Values of one camera and frame, shared by all shaders.
layout(std140) uniform Frame {
    mat4 View;
    mat4 ViewProjection;
    mat4 InverseViewProjection;
    mat4 SunViewProjection;
    vec4 CameraPosition;    // w: seconds of game time
    vec4 SunDirection;      // direction in which the light travels; w: strength of shadows
    vec4 SunColor;
    vec4 SkyColor;
    vec4 GroundColor;
    vec4 HorizonColor;
    vec4 ZenithColor;
    vec4 FogColor;          // w: maximum opacity
    vec4 FogRange;          // start, end, size of a shadow map pixel in metres, number of point lights
    vec4 Picture;           // fractions of its height: the thinnest line without gaps where a pixel has one sample, or 0; widening of outlines;
                            // z: width in pixels of the smallest details. Less than 1 where several pictures add up to a sharper one
    vec4 CameraStep;        // on the map: how far the camera has moved since the last picture, whose samples are added to this one. w: 0 if there
                            // is none, otherwise 1
    vec4 LightPositions[8]; // w: range
    vec4 LightColors[8];
};

#define Time CameraPosition.w

// Colours are gamma-encoded, and converted to linear values for lighting. Squares approximate the exact curve.
vec3 toLight(vec3 c) { return c * c; }
vec3 toScreen(vec3 c) { return sqrt(max(c, 0.0)); }

// Four independent channels of smooth noise, repeated every 32 units. Mipmaps blend it to its mean in the distance.
uniform sampler3D Grain;
uniform sampler2D FlatGrain; // a slice of it

vec4 grain(vec3 p) { return texture(Grain, p / 32.0); }
// Returns a random value that is constant within each unit cell, such as a window or a stone.
vec4 chanceOf(vec3 p) { return texelFetch(Grain, ivec3(floor(p)) & 31, 0); }
float noise(vec3 p) { return texture(Grain, p / 32.0).r; }
float noise(vec2 p) { return texture(FlatGrain, p / 32.0).g; }

vec3 skyToward(vec3 direction) {
    float up = max(direction.y, 0.0);
    vec3 sky = mix(HorizonColor.rgb, ZenithColor.rgb, 1.0 - exp(-up * 4.0));
    // A glow around the sun.
    float sun = max(dot(direction, -SunDirection.xyz), 0.0);
    sky += toScreen(SunColor.rgb) * (pow(sun, 6.0) * 0.16 + pow(sun, 90.0) * 0.35);
    return mix(HorizonColor.rgb * 0.55, sky, smoothstep(-0.35, 0.0, direction.y));
}
