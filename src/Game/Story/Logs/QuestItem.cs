namespace MorvaneWorld.Story;

/// <summary>
/// An item on a quest's journal page, such as a letter or a key. Unlike for other items, the name is a localization term.
/// </summary>
public sealed class QuestItem : Item
{
    /// <summary>The condition under which the item is listed.</summary>
    public Fact Fact { get; init; } = new();

    /// <summary>The asset address of the graph that is started when the item is clicked.</summary>
    public string InteractionGraph { get; init; } = "";

    /// <summary>Less than 1 if the graph does not belong to a quest point.</summary>
    public int QuestNodeId { get; init; } = -1;

    public string ImagePath { get; init; } = "";
}
