namespace MorvaneWorld.Poi;

/// <summary>How one quest node looks on the map and in senses mode.</summary>
public sealed record QuestNodeSettings
{
    /// <summary>The address of its view.</summary>
    public string PrefabPath { get; init; } = "";

    /// <summary>The target compass may point at it.</summary>
    public bool PointByTargetTrackingArrow { get; init; } = true;

    public bool ChangeMyAppearanceOnCursed { get; init; }

    public string CustomMorvaneSensesIconPath { get; init; } = "";

    /// <summary>A text key.</summary>
    public string CustomMorvaneSensesTitle { get; init; } = "";

    /// <summary>A text key.</summary>
    public string CustomMorvaneSensesSubtitle { get; init; } = "";

    /// <summary>It stays invisible until the graph at <see cref="ConditionGraphPath"/> has ended.</summary>
    public bool ShowOnCondition { get; init; }

    public string ConditionGraphPath { get; init; } = "";
}
