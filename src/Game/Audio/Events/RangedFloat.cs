namespace MorvaneWorld.Audio;

/// <summary>A range of random numbers, both ends included.</summary>
public readonly record struct RangedFloat(float MinValue, float MaxValue)
{
    public RangedFloat(float value)
        : this(value, value)
    {
    }

    /// <summary>Uses the audio system's random numbers, so that sounds do not change the results of fights.</summary>
    public float Get() => Host.Current.Sound.Chance.Range(MinValue, MaxValue);

    public static implicit operator RangedFloat(float value) => new(value);
}
