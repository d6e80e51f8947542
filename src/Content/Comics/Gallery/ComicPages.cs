/*
 * Shows comics in the gallery, either played or as a still picture. Entries makes two pages for
 * each strip among the story scenes, and Open chooses between them by showsPicture. A still is
 * loaded and passed to ShowWhole; a comic runs on a stage with the comic player installed and is
 * started again after it ends. Both ways set isReady once there is something to see.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Comics;

/// <summary>A page for each comic, which is repeated. "NAME-picture" shows the complete main picture.</summary>
public sealed class ComicPages : GalleryEntry
{
    private readonly StripScript strip;
    private readonly bool showsPicture;
    private bool isReady;

    public ComicPages() : this(DemoStrips.Miller, "comic", showsPicture: false)
    {
    }

    private ComicPages(StripScript strip, string name, bool showsPicture)
    {
        this.strip = strip;
        Name = name;
        this.showsPicture = showsPicture;
    }

    public override string Name { get; }

    public override string About => showsPicture ? "The whole picture of a comic" : "A comic; buttons change language and gender";

    public override bool IsReady => isReady;

    /// <summary>
    /// The page made by the public constructor comes first, under its fixed name "comic".
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries => StoryScenes.All.OfType<StripScript>()
        .SelectMany(each => (ComicPages[])[new(each, each.Name, false), new(each, each.Name + "-picture", true)]).Prepend(this);

    public override void Open()
    {
        if (showsPicture)
        {
            // Loading finishes later, so isReady is set in ShowWhole and not here.
            new AssetStore(Feature.AllAssets()).Load<Texture>(PictureVariant.OfWindow.AddressOf(strip.PictureAddress)).WhenDone(load => ShowWhole(load.Result!));
            return;
        }

        var stage = new DialogStage(Feature.AllAssets(), services => services.Install(ComicsFeature.Installer));
        var player = stage.Services.Resolve<ICutscenePlayer>();
        // Subscribed before the page opens, so that the first start is not missed. The flag stays
        // true during repeats.
        stage.Services.Signals.Subscribe<CutsceneStarted>(() => isReady = true);
        stage.Services.Signals.Subscribe<CutsceneEnded>(() => Tween.Call(1, Restart));
        ScenePage.Open(stage, background: null, Restart);

        void Restart() => player.StartCutscene(strip.Address);
    }

    private void ShowWhole(Texture texture)
    {
        var picture = Element<RawImage>("Picture");
        var size = new Vector2(texture.Width, texture.Height);
        var screen = Host.Current.Screen;
        // The smaller ratio makes the whole picture fit. On a screen of 1080 by 1920 with a
        // Widening of 1, a picture of 1800 by 1440 gets the ratios 0.6 and 1.33 and is shown at
        // 1080 by 864.
        var fit = new Vector2(screen.Size.X * screen.Widening, screen.Size.Y) / size;
        size *= MathF.Min(fit.X, fit.Y);
        picture.Texture = texture;
        Canvas("Picture", CanvasOrder.Comic, picture.Size(size.X, size.Y).Pin(Anchor.Center)).Area = CanvasArea.Window;
        isReady = true;
    }
}
