namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>One partial of a struck, ringing sound.</summary>
/// <param name="HalfLife">Seconds until it is half as loud.</param>
public readonly record struct Partial(float Hertz, float Gain, float HalfLife);
