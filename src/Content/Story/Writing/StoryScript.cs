using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Story;

/// <summary>The graph of a quest step or of a quest item. Keep it in a static property, and it is in the game.</summary>
/// <param name="name">For a step, the name of its row in "quest_nodes".</param>
/// <param name="point">How the step looks on the map; null for a graph that is no step.</param>
public sealed class StoryScript(string name, QuestNodeSettings? point, Action<GraphBuilder, QuestInputs> wire) : IStoryScene
{
    public string Name => name;

    public string Address => AssetsPaths.GetBehaviourGraphPath(name);

    public IEnumerable<(string Term, Wording Text)> Terms => [];

    public void AddTo(AssetTable table)
    {
        table.Add(Address, new Script<QuestInputs>(Path.GetFileName(name), wire));
        if (point is not null)
            table.Add($"{AssetsPaths.ROOT}/story/points/{name}.asset", point);
    }
}
