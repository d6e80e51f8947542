namespace MorvaneWorld.Engine.Sound;

/// <summary>A finished piece of sound, 48,000 samples a second. One that has no sides uses the same samples for both.</summary>
public sealed class SoundClip
{
    public const int Rate = 48_000;

    public SoundClip(string name, float[] left, float[]? right = null)
    {
        if (right is not null && right.Length != left.Length)
            throw new ArgumentException($"\"{name}\" is {left.Length} samples long on the left and {right.Length} on the right.");
        Name = name;
        Left = left;
        Right = right ?? left;
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Length => (float)Left.Length / Rate;

    internal float[] Left { get; }

    internal float[] Right { get; }
}
