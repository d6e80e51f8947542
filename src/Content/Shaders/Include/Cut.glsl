// Returns 0 below the limit and 1 above it, with a transition of one pixel.
float cut(float limit, float value) { return clamp((value - limit) / max(fwidth(value), 1e-5) + 0.5, 0.0, 1.0); }
