namespace MorvaneWorld.Poi;

/// <summary>How the difficulty of a fight is called and shown.</summary>
public sealed record DifficultySettings
{
    /// <summary>Key of its name.</summary>
    public required string Name { get; init; }

    /// <summary>Address of the icon above monsters.</summary>
    public string IconPath { get; init; } = "";

    public string GradientName { get; init; } = "";

    public bool IsEpic { get; init; }
}
