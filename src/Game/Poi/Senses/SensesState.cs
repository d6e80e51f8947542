namespace MorvaneWorld.Poi;

/// <summary>Whether senses mode is active. Separate from <see cref="MorvaneSensesModule"/>, so that views need not depend on it.</summary>
public sealed class SensesState
{
    /// <summary>True from the accepted request to enter until leaving is complete.</summary>
    public bool IsEnabled { get; set; }
}
