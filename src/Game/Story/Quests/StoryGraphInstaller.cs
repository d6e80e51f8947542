namespace MorvaneWorld.Story;

/// <summary>The quests of the catalogue, with their loading step.</summary>
public sealed class StoryGraphInstaller : Installer
{
    public override void Install(Container container)
    {
        var graph = new StoryGraph();
        container.BindInstance(graph);
        container.BindInstance(new CatalogueStep(load => graph.BuildSeasonGraphs(load.Rows)));
    }
}
