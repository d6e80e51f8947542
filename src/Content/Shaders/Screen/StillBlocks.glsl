// Covers the blocks of 8 x 8 pixels that are skipped, because nothing has changed there for a while.
uniform float _Drawn; // which of four neighbouring blocks is drawn nevertheless

vec4 picture(vec2 uv) {
    ivec2 block = ivec2(gl_FragCoord.xy) / 8;
    if ((block.x & 1) + (block.y & 1) * 2 == int(_Drawn) || texelFetch(_MainTex, block, 0).g < 0.5)
        discard;
    return vec4(0);
}
