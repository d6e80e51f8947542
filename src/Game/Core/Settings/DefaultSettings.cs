namespace MorvaneWorld.Core;

/// <summary>Settings that apply until the player changes them.</summary>
public sealed record DefaultSettings
{
    public bool Music { get; init; }

    public bool Sound { get; init; }

    public bool BatterySaver { get; init; }

    public bool Vibration { get; init; }

    public bool CellularData { get; init; }

    public int Language { get; init; } = -1;

    public bool Analytics { get; init; }

    /// <summary>Tags of hidden parts of the user interface.</summary>
    public IReadOnlyCollection<string> UserInterfaceMode { get; init; } = [];
}
