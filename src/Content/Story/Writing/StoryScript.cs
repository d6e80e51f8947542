using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Story;

/// <summary>The graph of a quest step or a quest item. Static properties of this type are registered automatically.</summary>
/// <param name="name">For a step, the name of its row in "quest_nodes".</param>
/// <param name="point">The appearance of the step on the map. Null for graphs that are not steps.</param>
public sealed class StoryScript(string name, QuestNodeSettings? point, Action<GraphBuilder, QuestInputs> wire) : IStoryScene
{
    public string Name => name;

    public string Address => AssetsPaths.GetBehaviourGraphPath(name);

    public IEnumerable<(string Term, Wording Text)> Terms => [];

    public void AddTo(AssetTable table)
    {
        table.Add(Address, new Script<QuestInputs>(Path.GetFileName(name), (g, given) =>
        {
            StoryProgress.ReportStart(g, name);
            wire(g, given);
            StoryProgress.ReportEnds(g, name);
        }));
        if (point is not null)
            table.Add($"{AssetsPaths.ROOT}/story/points/{name}.asset", point);
    }
}
