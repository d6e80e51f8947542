namespace MorvaneWorld.Engine.Sound;

/// <summary>Volume in decibels: 0 is unchanged, −20 is a tenth of the amplitude, −80 is silence.</summary>
public static class Decibels
{
    public const float Silence = -80f;
    public const float Loudest = 20f;

    public static float ToFactor(float decibels) =>
        decibels <= Silence ? 0f : MathF.Pow(10f, MathF.Min(decibels, Loudest) / 20f);

    public static float FromFactor(float factor) =>
        factor <= 0.0001f ? Silence : Math.Clamp(20f * MathF.Log10(factor), Silence, Loudest);
}
