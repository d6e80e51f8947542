// Wetness and snow cover, from 0 to 1.
#ifdef PRECIPITATION
uniform float _Wet;
uniform float _Snow;
#else
const float _Wet = 0.0;
const float _Snow = 0.0;
#endif
