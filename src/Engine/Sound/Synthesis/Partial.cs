namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>One of the tones in which a struck thing rings.</summary>
/// <param name="HalfLife">Seconds until it is half as loud.</param>
public readonly record struct Partial(float Hertz, float Gain, float HalfLife);
