/*
 * Registers in the container what behaviour graphs resolve while they run, with the settings
 * passed in as a ready instance.
 */
namespace MorvaneWorld.Graphs;

/// <param name="preloadedGraphs">Addresses of graphs that are loaded at the start and kept.</param>
public sealed class BehaviourGraphInstaller(BehaviurGraphSettings settings, params IReadOnlyList<string> preloadedGraphs) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        // Graph actions such as GameAnalyticsProgression resolve the interface, so the As mapping
        // must stay.
        container.BindModule<BehaviourGraphModule>().As<IBehaviourGraphModule>();
        container.Bind<INodeSwitcher, NodeSwitcher>();
        // AtOnce creates the preloader without waiting for a request, which loading at the start
        // relies on; with no addresses it still gets its scene object.
        container.Bind<GraphsPreloader>()
            .FromCopyOf(() => new SceneObject("Graphs preloader").Add(new GraphsPreloader(preloadedGraphs)).Object).AtOnce();
        container.Bind<FightEquipmentFactory>();
        container.Bind<RewardGiver>();
        container.Bind<FightRewards>();
        container.Bind<FightReports>();
        container.Bind<DefeatReport>();
        container.Bind<QuestRewards>();
    }
}
