using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;
using MorvaneWorld.Startup;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Graphs;

/// <summary>The graphs of all encounters.</summary>
public sealed class GraphsFeature : Feature
{
    public static BehaviurGraphSettings Settings { get; } = new()
    {
        StandardFightGraph = StandardGraphs.MapFight,
        StandardSummonedFightGraph = StandardGraphs.SummonedFight,
        StandardNestGraph = StandardGraphs.Nest,
        StandardPresentationGraph = StandardGraphs.Presentation,
        PreFightGraphs = PassThrough("pre_fight"),
        PostFightGraphs = PassThrough("post_fight"),
        PreNestGraphs = PassThrough("pre_nest"),
        PostNestGraphs = PassThrough("post_nest"),
        PreHerbGraphs = PassThrough("pre_herb"),
        PreFalconGraphs = PassThrough("pre_falcon"),
    };

    public static string TrainingAddress { get; } = AssetsPaths.GetBehaviourGraphPath(StandardGraphs.Training.Name);

    public override IEnumerable<Type> Commands => [typeof(GraphCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new BehaviourGraphInstaller(Settings, TrainingAddress)];

    public override void Assets(AssetTable table) => table.Add(TrainingAddress, StandardGraphs.Training);

    /// <summary>To add story scenes, set a fact here and add a graph for each of its values.</summary>
    private static InjectGraphsStorage PassThrough(string name) =>
        new(FactDatabaseKeys.NONE, new Script<NoInputs>(name, (g, _) => g.End("Continue")));
}
