using MorvaneWorld.Data;

namespace MorvaneWorld.Story;

/// <summary>A letter, a key or another thing on a quest's page. Unlike the name of other items, its name is a term.</summary>
public sealed class QuestItem : Item
{
    /// <summary>The page lists the item while this holds.</summary>
    public Fact Fact { get; init; } = new();

    /// <summary>The address of the graph that a tap on the item starts.</summary>
    public string InteractionGraph { get; init; } = "";

    /// <summary>Below 1 for a graph without a quest point.</summary>
    public int QuestNodeId { get; init; } = -1;

    public string ImagePath { get; init; } = "";
}
