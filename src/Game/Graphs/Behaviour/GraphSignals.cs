namespace MorvaneWorld.Graphs;

/// <summary>Starts the graph of the nearest quest point of this node after the running chain of graphs.</summary>
public sealed record QueueStoryGraph(int QuestNodeId);

/// <summary>Fired when the prologue's character creation opens or closes.</summary>
public sealed record ToggleTutorialCustomizationNode(bool IsEnabled);
