namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// The 16-bit samples of a clip: first all of the left channel, then those of the right one. A mono clip has only one channel, which is
/// used for both sides.
/// </summary>
internal sealed class ClipSamples(ReadOnlyMemory<short> items, int count)
{
    /// <summary>
    /// The value of one step of a stored sample. 16-bit samples take half the memory of floats and still leave headroom up to twice the
    /// full level.
    /// </summary>
    public const float Step = 1f / 16384;

    public ReadOnlySpan<short> Left => items.Span[..count];

    public ReadOnlySpan<short> Right => items.Span[^count..];

    /// <summary>Converts samples. Channels of a different length are truncated or extended with silence.</summary>
    public static short[] Pack(float[] left, float[]? right, int count)
    {
        var items = new short[count * (right is null ? 1 : 2)];
        Fill(items.AsSpan(0, count), left);
        if (right is not null)
            Fill(items.AsSpan(count), right);
        return items;
    }

    private static void Fill(Span<short> packed, float[] samples)
    {
        for (var i = 0; i < Math.Min(packed.Length, samples.Length); i++)
            packed[i] = (short)Math.Clamp(MathF.Round(samples[i] / Step), short.MinValue, short.MaxValue);
    }
}
