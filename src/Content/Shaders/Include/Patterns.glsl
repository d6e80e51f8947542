// Slow noise on the map. With SOFTWARE it is read from a texture painted by MapPatterns.glsl, because a software driver pays for each read.
// The ground looks the same, as all corners of its noise lie on the texture's texels.
const float PatternSize = 385.0; // in texels; the last row and column repeat the first
const float GroundPeriod = 640.0; // in metres
const float CloudPeriod = 2560.0;

uniform sampler2D _MapPatterns;

vec4 patternAt(vec2 share) { return texture(_MapPatterns, (fract(share) * (PatternSize - 1.0) + 0.5) / PatternSize); }

// Returns noise with cells of 20, 3.3 and 6.7 metres.
vec3 slowNoise(vec2 p) { return vec3(noise(p * 0.05), noise(p * 0.3), noise(p * 0.15 + 5.0)); }

// Returns how much clouds hide the sun, from 0 to 1.
float cloudCover(vec2 p, float time) {
    float cloud = noise(p * 0.0125 + time * vec2(0.012, 0.006)) * 0.7 + noise(p * 0.0375 + time * vec2(0.016, 0.010)) * 0.3;
    return smoothstep(0.47, 0.66, cloud);
}
