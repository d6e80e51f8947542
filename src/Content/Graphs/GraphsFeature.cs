/*
 * Supplies the game with the scripts of its encounters. The static settings name the standard
 * graphs and hold one storage of scenes for each occasion before or after an encounter. Game hands
 * them to the installer together with the address of the training graph, and Assets stores that
 * graph under the same address.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Graphs;

/// <summary>The graphs of all encounters.</summary>
public sealed class GraphsFeature : Feature
{
    /// <summary>
    /// Scenes puts a script that ends at once with "Continue" at the front, so an occasion listed
    /// without scenes, such as herbs, still has an entry for value 0.
    /// </summary>
    public static BehaviurGraphSettings Settings { get; } = new()
    {
        StandardFightGraph = StandardGraphs.MapFight,
        StandardSummonedFightGraph = StandardGraphs.SummonedFight,
        StandardNestGraph = StandardGraphs.Nest,
        StandardPresentationGraph = StandardGraphs.Presentation,
        PreFightGraphs = Scenes(FactDatabaseKeys.PRE_FIGHT_GRAPHS, "pre_fight", Bystanders.BeforeFight),
        PostFightGraphs = Scenes(FactDatabaseKeys.POST_FIGHT_GRAPHS, "post_fight", Bystanders.AfterFight),
        PreNestGraphs = Scenes(FactDatabaseKeys.PRE_NEST_GRAPHS, "pre_nest", Bystanders.BeforeNest),
        PostNestGraphs = Scenes(FactDatabaseKeys.POST_NEST_GRAPHS, "post_nest"),
        PreHerbGraphs = Scenes(FactDatabaseKeys.NONE, "pre_herb"),
        PreFalconGraphs = Scenes(FactDatabaseKeys.NONE, "pre_falcon"),
    };

    /// <summary>
    /// Derived from the script's name in one place, because the asset table, the installer and the
    /// training button of the bottom menu have to agree on it.
    /// </summary>
    public static string TrainingAddress { get; } = AssetsPaths.GetBehaviourGraphPath(StandardGraphs.Training.Name);

    public override IEnumerable<Type> Commands => [typeof(GraphCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new BehaviourGraphInstaller(Settings, TrainingAddress)];

    public override void Assets(AssetTable table) => table.Add(TrainingAddress, StandardGraphs.Training);

    /// <param name="fact">Its value selects a scene, counted from 1. At 0, the encounter simply goes on.</param>
    private static InjectGraphsStorage Scenes(int fact, string name, params Script<NoInputs>[] scenes) =>
        new(fact, [new Script<NoInputs>(name, (g, _) => g.End("Continue")), .. scenes]);
}
