namespace MorvaneWorld.Engine.Sound;

/// <summary>Loudness as mixers show it: 0 leaves a sound as it is, every 20 less is a tenth of it, -80 is silence.</summary>
public static class Decibels
{
    public const float Silence = -80f;
    public const float Loudest = 20f;

    public static float ToFactor(float decibels) =>
        decibels <= Silence ? 0f : MathF.Pow(10f, MathF.Min(decibels, Loudest) / 20f);

    public static float FromFactor(float factor) =>
        factor <= 0.0001f ? Silence : Math.Clamp(20f * MathF.Log10(factor), Silence, Loudest);
}
