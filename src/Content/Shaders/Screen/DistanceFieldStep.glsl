// A pass of the jump flooding: finds the nearest shape known to the neighbours. Their distance is halved after each pass.
uniform float _step = 1;    // distance of the neighbours in pixels; the last pass has 1 and returns the distance field
uniform float _maxstep = 2; // maximum distance in pixels

vec4 picture(vec2 uv) {
    ivec2 here = ivec2(gl_FragCoord.xy), last = textureSize(_MainTex, 0) - 1;
    vec2 nearest = vec2(_maxstep);
    for (int i = 0; i < 9; i++) {
        ivec2 at = clamp(here + ivec2(i % 3 - 1, i / 3 - 1) * int(_step), ivec2(0), last);
        vec4 known = texelFetch(_MainTex, at, 0);
        vec2 way = vec2(at - here) + (known.rg * 255.0 - 128.0) / 127.0 * _maxstep;
        if (known.b < 0.5 && length(way) < length(nearest)) nearest = way;
    }
    float far = length(nearest) / _maxstep;
    if (_step < 1.5) return vec4(vec3(min(far, 1.0)), 1);
    return vec4((nearest / _maxstep * 127.0 + 128.0) / 255.0, step(1.0, far), 1);
}
