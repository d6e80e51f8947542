// Begins a picture of figures: with nothing but the depth of the map, which has fewer pixels.
uniform sampler2D Depth;
uniform sampler2D StillDepth; // for what was skipped because it stands still. See StillBlocks.glsl
uniform vec4 _Part;           // in pixels of the picture: where it begins, and the size of one of its own pixels
uniform vec4 _Distances;      // xy: from a distance to its depth; z: what is nearer than the figure by fewer metres does not hide it

float depthAt(ivec2 at) {
    float depth = texelFetch(Depth, at, 0).r;
    return depth > 0.0 ? depth : texelFetch(StillDepth, at, 0).r;
}

vec4 picture(vec2 uv) {
    vec2 place = clamp(_Part.xy + gl_FragCoord.xy * _Part.zw - 0.5, vec2(0), vec2(textureSize(Depth, 0)) - 1.01), part = fract(place);
    ivec2 at = ivec2(place);
    vec4 depths = vec4(depthAt(at), depthAt(at + ivec2(1, 0)), depthAt(at + ivec2(0, 1)), depthAt(at + 1));
    // The edge of a roof would have the steps of these coarse pixels. So its course between them is found from those on both of its sides.
    vec4 weights = vec4(1.0 - part.x, part.x, 1.0 - part.x, part.x) * vec4(vec2(1.0 - part.y), vec2(part.y));
    vec2 low = min(depths.xy, depths.zw), high = max(depths.xy, depths.zw);
    vec4 near = weights * step(depths, vec4(0.5 * (min(low.x, low.y) + max(high.x, high.y))));
    float sum = dot(near, vec4(1));
    vec4 side = sum > 0.5 ? near : weights - near;
    float depth = dot(side, depths) / dot(side, vec4(1));
    gl_FragDepth = _Distances.x + _Distances.y / (_Distances.y / (depth - _Distances.x) + _Distances.z);
    return vec4(0);
}
