/*
 * Builds the loading screen and its sound and passes both to LoaderInstaller. Screen stacks
 * canvases by orders counted up from CanvasOrder.LoadingScreen: night colour, picture, shadow,
 * embers, words. The labels and bars that change are caught in out variables during the layout and
 * then given to Loader and DownloadController as properties. SlowModule adds a panel with retry
 * and quit, which Loader receives as its blocker.
 */
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Engine.Sound.Synthesis;
using MorvaneWorld.Hud;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Content.Startup;

/// <summary>The loading screen.</summary>
public static class LoadingScreenTemplate
{
    /// <summary>
    /// Screen and MakeSound are handed over as methods and not called here, so the installer's side
    /// decides when the screen is built and the sound is computed.
    /// </summary>
    public static Installer Installer => new LoaderInstaller(
        new LoaderConfig { Logo = Logo.Sprite, LogosByLanguage = Logo.ByLanguage, Sound = MakeSound }, Screen);

    /// <summary>A low bell with reverberation, followed by wind.</summary>
    public static SoundClip MakeSound()
    {
        var bell = Wave.Strike(
            5f, new Partial(98, 1f, 1.3f), new Partial(196.6f, 0.5f, 0.9f), new Partial(263, 0.35f, 0.7f), new Partial(392, 0.2f, 0.5f),
            new Partial(588, 0.12f, 0.3f));
        // The band of the wind moves between 180 and 480, as 330 plus or minus 150. One full swing
        // takes 2π / 0.9, about 7 for t, the same figure as the noise is made with.
        var wind = Wave.Noise(7f, seed: 5).BandPass(t => 330 + 150 * MathF.Sin(t * 0.9f), 1.4f).Fade(2.5f, 3f).Gain(0.5f);
        return wind.Add(bell, at: 0.4f, gain: 0.6f).Room(3.5f, wet: 0.45f).Peak(0.22f).Clip("loading");
    }

    private static SceneObject Screen()
    {
        // Picture and shadow each get a group of their own, which Loader receives beside the group
        // of the whole screen. Require fetches both further down, so leaving one out here breaks
        // the setup there.
        var background = LoadingPicture.Canvas(CanvasOrder.LoadingScreen + 1).With(new CanvasGroup());
        var shadow = Canvas("Shadow", CanvasOrder.LoadingScreen + 2,
            Box(BoxStyle.Empty.Filled(Color.Black.WithAlpha(0.2f), Color.Black.WithAlpha(0.75f))).Stretch())
            .With(new CanvasGroup());
        var embers = Embers.Canvas(CanvasOrder.LoadingScreen + 3);
        // The picture sets the same area for itself. Shadow and picture have to agree, or the
        // shadow would not cover what lies under it.
        shadow.Object.Require<UiCanvas>().Area = CanvasArea.Window;

        // This expression fills the out variables, so it has to stay above the controller and the
        // Loader that use them. The offsets of the download column are both 140 greater than those
        // of the progress column; moving one alone changes the distance between them.
        var front = StartUpLayout.Words(
            CanvasOrder.LoadingScreen + 4,
            Logo.Picture("").Out(out var logo),
            Column(
                20,
                Row(
                    Gap,
                    Text("").OneLine().ShrinkTo(34).Grow().Out(out var step),
                    Title("").RightAligned().OneLine().Width(150).Out(out var percentage)),
                Bar(Palette.Ember, 0f, 26).Out(out var bar))
                .With(new CanvasGroup().Out(out var progress))
                .AlongLowerEdge(300, 170),
            Column(
                14,
                Row(
                    16,
                    DownloadTemplate.Spinner(64, IconBook.Get("download"), out var spinner, canBePressed: true),
                    Note("").OneLine().Grow().Out(out var downloadSize),
                    Title("").RightAligned().OneLine().Width(150).Out(out var downloadPercentage)),
                Bar(Palette.Frost, 0f, 18).Out(out var downloadBar))
                .With(new CanvasGroup().Out(out var download))
                .AlongLowerEdge(440, 310),
            Element<Button>("Support id", Small("").OneLine().Stretch().Out(out var supportId))
                .With(new CopySupportId().Out(out var copy)).Size(560, 60).Pin(Anchor.BottomLeft, ScreenSide, 70),
            Small("").RightAligned().OneLine().Size(560, 60).Pin(Anchor.BottomRight, -ScreenSide, 70).Out(out var version),
            SlowModule().Out(out var blocker));

        // Lies on the screen's own canvas, one order below the picture, and so forms the lowest
        // layer.
        var night = Box(BoxStyle.Empty.Filled(Palette.Night)).Stretch();
        var screen = Canvas("Loading screen", CanvasOrder.LoadingScreen, night, background, shadow, embers, front);
        var sound = screen.Object.Add<SoundSource>();
        // Loader gets the same bar and size text, but the download percentage goes only to this
        // controller. The running colour is also the one the bar is built with.
        var downloadController = new DownloadController
        {
            DownloadProgressText = downloadSize,
            Percentage = downloadPercentage,
            Bar = downloadBar,
            SetBarColor = downloadBar.SetColor,
            RunningColor = Palette.Frost,
            StoppedColor = Palette.Ash,
        };
        return screen.With(new CanvasGroup().Out(out var group)).With(downloadController).With(new Loader
        {
            Canvas = screen,
            Group = group,
            Background = background.Object.Require<CanvasGroup>(),
            Logo = logo,
            Shadow = shadow.Object.Require<CanvasGroup>(),
            Progress = progress,
            ProgressBar = bar,
            Percentage = percentage,
            StepText = step,
            Download = download,
            DownloadBar = downloadBar,
            DownloadSize = downloadSize,
            DownloadController = downloadController,
            DownloadSpinner = spinner,
            Version = version,
            SupportId = supportId,
            CopySupportId = copy,
            Sound = sound,
            Blocker = blocker,
        }).Object;
    }

    private static LoaderBlocker SlowModule()
    {
        // Below the spinner of pending requests.
        var panel = Panel(
            Text("").Centered().Out(out var message),
            Row(
                Gap,
                Button(Texts.Translate("UI/LOADER/QUIT")).Grow().Out(out var quit),
                PrimaryButton(Texts.Translate("COMMON/RETRY")).Grow().Out(out var retry)))
            .Fit(width: false).Width(900).Pin(Anchor.Center, 0, -300);
        // The panel is built into the canvas of the words but has its own order, so its place in
        // the stack does not follow the other layers.
        var group = Canvas("Slow module", CanvasOrder.SlowModule, panel).Object.Add<CanvasGroup>();
        var holder = Element<CanvasGroup>("Blocker", group).Stretch();
        // The blocker sits on the holder, one level above the group that it is given.
        return holder.Object.Add(new LoaderBlocker { Group = group, Message = message, Retry = retry, Quit = quit });
    }
}
