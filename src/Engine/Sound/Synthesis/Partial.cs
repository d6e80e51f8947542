namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>One partial of a struck, ringing sound.</summary>
/// <param name="HalfLife">Time in seconds until the amplitude has halved.</param>
public readonly record struct Partial(float Hertz, float Gain, float HalfLife);
