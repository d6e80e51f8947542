// Wetness and snow cover, from 0 to 1.
#ifdef WET
uniform float _Wet;
#else
const float _Wet = 0.0;
#endif
#ifdef SNOWY
uniform float _Snow;
#else
const float _Snow = 0.0;
#endif
