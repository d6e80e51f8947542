/*
 * Lists the demo scene and the registered investigations as gallery pages. Opening a page builds a
 * new stage with the investigation services and starts the scene on it by name.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>A page for each investigation, which is repeated.</summary>
public sealed class InvestigationPages : GalleryEntry
{
    private readonly SceneScript scene;
    private DialogStage? stage;

    public InvestigationPages() : this(DemoScenes.Cart, "investigation")
    {
    }

    private InvestigationPages(SceneScript scene, string name)
    {
        this.scene = scene;
        Name = name;
    }

    public override string Name { get; }

    public override string About => "An investigation; buttons change language, gender and hour";

    /// <summary>
    /// False until Open has created a stage and that stage has started.
    /// </summary>
    public override bool IsReady => stage is { HasStarted: true };

    /// <summary>
    /// The public constructor's page stands for the demo, so it puts itself first.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries => StoryScenes.All.OfType<SceneScript>()
        .Select(each => new InvestigationPages(each, each.Name)).Prepend(this);

    public override void Open()
    {
        // The callback captures this local, so it starts the stage created here even if the field
        // has been replaced since.
        var played = stage = new DialogStage(Feature.AllAssets(), services => services.Install(InvestigationsFeature.Installer));
        ScenePage.Open(played, scene.Background, () =>
            played.Begin(played.Services.Create<Investigation>(new InvestigationRequest(scene.Name, played))));
    }
}
