namespace MorvaneWorld.Data;

/// <summary>Name and display settings of a difficulty.</summary>
public sealed record DifficultySettings
{
    /// <summary>Text key of the name.</summary>
    public required string Name { get; init; }

    /// <summary>Address of the icon above monsters.</summary>
    public string IconPath { get; init; } = "";

    public string GradientName { get; init; } = "";

    public bool IsEpic { get; init; }
}
