// Begins a picture of figures: with nothing but the depth of the map, which has fewer pixels.
uniform sampler2D Depth;
uniform vec4 _Part;      // in pixels of the picture: where it begins, and the size of one of its own pixels
uniform vec4 _Distances; // xy: from a distance to its depth; z: what is nearer than the figure by fewer metres does not hide it

vec4 picture(vec2 uv) {
    ivec2 at = ivec2(_Part.xy + gl_FragCoord.xy * _Part.zw);
    float depth = texelFetch(Depth, at, 0).r;
    // Blocks that were skipped have a depth of 0. They hide nothing.
    depth = depth == 0.0 ? 1.0 : depth;
    gl_FragDepth = _Distances.x + _Distances.y / (_Distances.y / (depth - _Distances.x) + _Distances.z);
    return vec4(0);
}
