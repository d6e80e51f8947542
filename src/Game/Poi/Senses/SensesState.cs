namespace MorvaneWorld.Poi;

/// <summary>Whether senses mode is on, for views that must not depend on <see cref="MorvaneSensesModule"/>, which writes it.</summary>
public sealed class SensesState
{
    /// <summary>From the accepted request to enter until leaving is complete.</summary>
    public bool IsEnabled { get; set; }
}
