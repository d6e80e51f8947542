// The depth of a picture before anything is drawn: the nearest possible one, which hides everything, in blocks of 8 x 8 pixels that stand still.
uniform sampler2D Blocks; // see BlockMovement.glsl
uniform float _Drawn;     // which of four neighbouring blocks is drawn nevertheless

vec4 picture(vec2 uv) {
    ivec2 block = ivec2(gl_FragCoord.xy) / 8;
    bool isDrawn = (block.x & 1) + (block.y & 1) * 2 == int(_Drawn) || texelFetch(Blocks, block, 0).g < 0.5;
    gl_FragDepth = isDrawn ? 1.0 : 0.0;
    return vec4(0);
}
