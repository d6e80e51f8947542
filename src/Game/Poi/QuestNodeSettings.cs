using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>Display settings of a quest node on the map and in senses mode.</summary>
public sealed record QuestNodeSettings
{
    /// <summary>Address of the view.</summary>
    public string PrefabPath { get; init; } = "";

    /// <summary>Whether the target compass can point to it.</summary>
    public bool PointByTargetTrackingArrow { get; init; } = true;

    public bool ChangeMyAppearanceOnCursed { get; init; }

    public string CustomMorvaneSensesIconPath { get; init; } = "";

    /// <summary>A text key.</summary>
    public string CustomMorvaneSensesTitle { get; init; } = "";

    /// <summary>A text key.</summary>
    public string CustomMorvaneSensesSubtitle { get; init; } = "";

    /// <summary>Hides it until the graph at <see cref="ConditionGraphPath"/> has ended.</summary>
    public bool ShowOnCondition { get; init; }

    public string ConditionGraphPath { get; init; } = "";

    /// <summary>For a point where somebody else waits once the condition is met. Takes effect when the view is created.</summary>
    public (Fact When, QuestNodeSettings Settings)? Later { get; init; }

    public QuestNodeSettings GetCurrent(IFactDatabaseModule facts) => Later is { } later && later.When.IsTrue(facts) ? later.Settings : this;
}
