// What is lowered marks how much higher it was in the last picture.
#if defined(MARKS) && !defined(UNLOWERED)
in float lowering;
float marked() { return markOfLowering(lowering); }
float markedStorey() { return markOfStorey(lowering); }
#else
float marked() { return 1.0; }
float markedStorey() { return 1.0; }
#endif
