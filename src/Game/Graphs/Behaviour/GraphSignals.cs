namespace MorvaneWorld.Graphs;

/// <summary>Starts the graph of the nearest quest point of this node once the running chain of graphs has ended.</summary>
public sealed record QueueStoryGraph(int QuestNodeId);

/// <summary>The character creation of the prologue has opened or closed.</summary>
public sealed record ToggleTutorialCustomizationNode(bool IsEnabled);
