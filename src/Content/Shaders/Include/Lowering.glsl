// What is lowered tells MovingSupersampling.glsl in alpha where it was in the last picture. 1 is for what stands still.
#if defined(SOFTWARE) && !defined(UNLOWERED)
in float lowering;
float marked() { return lowering == 0.0 ? 1.0 : 0.92 + clamp(lowering * 0.6, -0.07, 0.07); }
#else
float marked() { return 1.0; }
#endif
