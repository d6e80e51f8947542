/*
 * Tests comics from start to end, skip or clean-up, including captions, camera, window shapes and
 * input. Each test gets its own TalkGame with the comics feature installed, and the constructor
 * subscribes counters to the signals of that game. Start launches a strip and waits for its start
 * signal; afterwards tests advance frames and compare starts, ends and holds. A hold is anything
 * the comic takes from the game and must give back, so holds has to return to zero.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Enviro;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Content.Dialogues;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Comics.Strips;

namespace MorvaneWorld.Tests.Content.Comics;

public sealed class ComicTests : IDisposable
{
    /// <summary>
    /// The settings at this address load, but the picture, curve and timeline they name do not
    /// exist.
    /// </summary>
    private const string Broken = "broken_comic.asset";

    /// <summary>
    /// The man's caption has 10 letters in English and 60 in German, the woman's 30 and 90. Four
    /// different lengths let a test tell which text set the duration.
    /// </summary>
    private static readonly StripScript Timed = Strip("timed", Picture("meadow", TimeOfDay.Day))
        .Caption(new('a', 10), new('b', 60)).ToWoman(new('c', 30), new('d', 90));

    private readonly TalkGame game = new(
        [Timed],
        install: services => services.Install(ComicsFeature.Installer),
        add: table => table.Add(Broken, new CutsceneSettings(CutsceneType.Sliding, "no_picture", "no_curve", "no_timeline_m.playable")));

    /// <summary>Width of the window relative to the portrait screen: 16:9, 32:9, portrait and 4:3.</summary>
    private static readonly float[] Windows = [3.85f, 7.7f, 1, 2.89f];

    private readonly ICutscenePlayer player;
    /// <summary>
    /// The net number of suppressed sounds, blocked back buttons and ambient tracks; a release
    /// without a matching hold would make it negative.
    /// </summary>
    private int starts, ends, holds;

    public ComicTests()
    {
        player = game.Stage.Services.Resolve<ICutscenePlayer>();
        player.HasEnded += () => ends++;
        Signals.Subscribe<CutsceneStarted>(() => starts++);
        Signals.Subscribe<SuppressSSFXSignal>(signal => holds += signal.IsSuppressed ? 1 : -1);
        Signals.Subscribe<PreventGUIBack>(() => holds++);
        Signals.Subscribe<AllowGUIBack>(() => holds--);
        Signals.Subscribe<PlayAmbientTrackSignal>(() => holds++);
        Signals.Subscribe<StopAmbientTrackSignal>(() => holds--);
    }

    public static MatrixTheoryData<string, bool> Strips =>
        new([.. StoryScenes.All.OfType<StripScript>().Select(strip => strip.Name)], [false, true]);

    private SignalBus Signals => game.Stage.Services.Signals;

    /// <summary>
    /// Looked up on each use, because it exists only while a comic is on stage.
    /// </summary>
    private CutsceneDirector Director => game.Host.Scenes.Find<CutsceneDirector>()!;

    private Vector2 SkipButton => game.Host.Scenes.Find<CutsceneSkipPanel>()!.Rect.ScreenRect.Center;

    [Theory]
    [MemberData(nameof(Strips))]
    public void Every_comic_shows_its_captions_in_order_and_never_leaves_its_picture(string name, bool isResized)
    {
        var strip = StoryScenes.All.OfType<StripScript>().Single(known => known.Name == name);
        game.Texts.Choose(game.Texts.Languages.Single(language => language.Code == "de"));
        game.Stage.Gender = Gender.Female;
        Start(strip);

        var read = new List<string>();
        var camera = Director.CutsceneCamera;
        var picture = Director.CutsceneMainGraphic;
        var screen = game.Host.Screen;
        var frames = 0;
        // The condition doubles as a check on each frame: the assertions run until the comic
        // reports its end.
        game.Until(() =>
        {
            // The farthest point the camera sees, for a picture centred on the origin. At x = 7.5
            // with a half height of 5 and aspect 0.5, the view reaches 7.5 + 2.5 = 10, which just
            // fits a picture 20 wide.
            var reach = Vector3.Abs(camera.Transform.Position) + new Vector3(camera.PictureAspect, 1, 0) * camera.OrthographicSize;
            Assert.True(reach.X <= picture.Bounds.Extents.X + 0.01f && reach.Y <= picture.Bounds.Extents.Y + 0.01f);
            foreach (var box in game.Host.Scenes.Find<CutscenePanel>()!.Object.GetComponentsInChildren<CutsceneTextPanel>())
            {
                // Boxes that are still fading are exempt. A fully visible one must show its whole
                // text and may extend into the space beside the portrait screen, but not past the
                // window.
                Assert.True(box.Group.Alpha < 1 || (!box.TextLabel.IsCut && box.Rect.ScreenRect is { Y: > 0, Top: < 2436 } place
                    && place.X > -screen.Beside && place.Right < screen.Width + screen.Beside));
                read.Add(box.TextLabel.Text);
            }

            // Changes shape at frames 0, 90, 180 and 270 and then starts over. The increment
            // happens before the division, but 1 / 90 is still 0, so the first shape is used
            // first.
            if (isResized && frames++ % 90 == 0)
                screen.Resize(screen.Width, screen.Height, Windows[frames / 90 % Windows.Length]);
            return ends > 0;
        });

        // The player is female, so terms ending in _M are left out. Captions are read on each
        // frame, and Distinct reduces them to the order of first appearance.
        Assert.Equal(strip.Terms.Where(entry => !entry.Term.EndsWith("_M", StringComparison.Ordinal)).Select(entry => entry.Text.German),
            read.Distinct());
        Assert.Equal((1, 0), (ends, holds));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Captions_stay_as_long_as_the_text_needs_that_is_shown()
    {
        var assets = new AssetTable();
        Timed.AddTo(assets);
        var store = new AssetStore(assets);

        var seconds = new List<double>();
        foreach (var language in (string[])["en", "de"])
        {
            game.Texts.Choose(game.Texts.Languages.Single(known => known.Code == language));
            // The load order gives captions of 10, 30, 60 and 90 letters, so the durations should
            // rise from one to the next.
            foreach (var timeline in (string[])["main_m", "main_f"])
                seconds.Add(store.Load<Timeline>(AssetsPaths.GetCutsceneTimelinePath(Timed.Name, timeline)).Result!.Duration);
        }

        // Equal only if the list is strictly ascending: Distinct would shorten it at a repeated
        // duration, and Order would move a smaller one.
        Assert.Equal(seconds.Distinct().Order(), seconds);
    }

    [Fact]
    public void Only_a_long_hold_skips_and_then_music_and_sounds_stop()
    {
        var sounds = 0;
        Signals.Subscribe<PlayAudioSignal>(() => sounds++);
        Signals.Subscribe<StopAudioSignal>(() => sounds--);
        Start(DemoStrips.Miller);
        game.Wait(1);

        game.Click(SkipButton, holdSeconds: 0.6f);
        // Two short holds add up to more than a second, yet must not skip, so the time starts
        // again with each press.
        game.Click(SkipButton, holdSeconds: 0.6f);
        game.Until(() => sounds == 1);
        Assert.Equal(0, ends);
        Signals.Fire(new SkipCutscene());
        Assert.Equal((1, 0, 0), (ends, holds, sounds));

        Start(DemoStrips.Miller);
        game.Wait(1);
        game.Click(SkipButton, holdSeconds: 1.5f);
        // The long hold has already ended this comic; a late skip must not report a second end.
        Signals.Fire(new SkipCutscene());
        Assert.Equal((2, 0), (ends, holds));
    }

    [Fact]
    public void A_held_key_skips_unless_it_was_held_before_the_comic()
    {
        var input = game.Host.Input;
        // Space goes down before the comic starts, so holding it on for 1.5 seconds must not count
        // as a wish to skip.
        input.PressKey(Key.Space);
        Start(DemoStrips.Miller);
        game.Wait(1.5f);
        Assert.Equal(0, ends);
        input.ReleaseKey(Key.Space);

        input.PressKey(Key.Escape);
        game.Wait(0.5f);
        input.ReleaseKey(Key.Escape);
        game.Wait(1);
        Assert.Equal(0, ends);

        input.PressKey(Key.Escape);
        game.Wait(1.5f);
        Assert.Equal(1, ends);
    }

    [Theory]
    [InlineData(Broken)]
    [InlineData("no_such_comic.asset")]
    public void A_comic_with_a_missing_asset_ends_at_once(string address)
    {
        player.StartCutscene(address);
        game.Wait(0.3f);

        // The end is reported although no start was, so whoever waits for the comic can go on.
        Assert.Equal((0, 1, 0), (starts, ends, holds));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clean_up_releases_everything_without_reporting_an_end(bool isPlaying)
    {
        player.StartCutscene(DemoStrips.Sexton.Address);
        // Stops at the first hold, before the start is signalled. Checking ends as well keeps a
        // comic that fails at once from looping forever.
        while (holds == 0 && ends == 0)
            game.Frame();
        Assert.Equal((0, 1), (starts, holds));
        if (isPlaying)
            game.Until(() => starts == 1);

        player.CleanUp();
        game.Wait(1);

        Assert.Equal((isPlaying ? 1 : 0, 0, 0), (starts, ends, holds));
        Assert.DoesNotContain(game.Host.RenderScene.Cameras, camera => camera.IsOrthographic);
        Assert.Null(game.Host.Scenes.Find<CutscenePanel>());
    }

    [Theory]
    [InlineData(nameof(DemoStrips.Miller))]
    [InlineData(nameof(DemoStrips.Sexton))]
    public void A_comic_is_drawn_again_for_a_new_shape_of_the_window(string name)
    {
        Start(name == nameof(DemoStrips.Miller) ? DemoStrips.Miller : DemoStrips.Sexton);
        var first = Director.CutsceneMainGraphic.Sprite!;

        game.Host.Screen.Resize(1125, 2436, 3.85f);
        game.Until(() => Director.CutsceneMainGraphic.Sprite != first);
        var wide = Director.CutsceneMainGraphic.Sprite!;
        game.Host.Screen.Resize(1125, 2436);
        game.Until(() => Director.CutsceneMainGraphic.Sprite != wide);

        Assert.True(wide.Width >= wide.Height * 1.77f);
        // Returning to the old shape brings back the very first sprite, while the wide one is
        // destroyed when it is no longer shown.
        Assert.Equal((first, true), (Director.CutsceneMainGraphic.Sprite, wide.IsDestroyed));
        Assert.Equal((0, 1), (ends, starts));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5.2f)]
    [InlineData(7.7f)]
    public void Clicks_anywhere_in_the_window_do_not_reach_the_map(float widening)
    {
        game.Host.Screen.Resize(1125, 2436, widening);
        Start(Timed);
        var hits = new List<RectTransform>();
        var screen = game.Host.Screen;
        // One pixel inside the left edge of the window, the middle, and one pixel inside the right
        // edge.
        foreach (var x in new[] { 1 - screen.Beside, screen.Width / 2f, screen.Width + screen.Beside - 1 })
        {
            game.Host.Ui.HitTest(new(x, 1200), hits);
            Assert.Contains(hits, hit => hit.Object.GetComponentInParents<CutscenePanel>() is not null);
        }
    }

    [Fact]
    public void Drawing_a_picture_leaves_the_light_and_the_globals_of_the_game_alone()
    {
        var picture = game.Host.RenderScene;
        var lighting = game.Host.RenderScene.Lighting;
        picture.Globals.SetColor("_PlaceHaze", Color.Black);

        Start(DemoStrips.Miller);

        Assert.Same(lighting, picture.Lighting);
        Assert.Equal((Vector4)Color.Black, picture.Globals.GetVector("_PlaceHaze"));
    }

    /// <summary>
    /// The start is half the picture minus half the view: 20 / 2 - 2.5 = 7.5 in the first row. The
    /// sign follows the side named first, so RightToLeft begins at positive x.
    /// </summary>
    [Theory]
    [InlineData(SlidingDirection.RightToLeft, 20, 10.2f, 7.5f, 0)]
    [InlineData(SlidingDirection.LeftToRight, 20, 10.2f, -7.5f, 0)]
    [InlineData(SlidingDirection.UpToDown, 5.05f, 30, 0, 10.05f)]
    [InlineData(SlidingDirection.DownToUp, 5.05f, 30, 0, -10.05f)]
    public void A_slide_goes_from_edge_to_edge(SlidingDirection direction, float width, float height, float startX, float startY)
    {
        var slide = CameraSlide.Over(new(width, height), direction, aspect: 0.5f);

        Assert.True(Vector2.Distance(new(startX, startY), slide.At(0)) < 0.001f);
        Assert.True(Vector2.Distance(new(-startX, -startY), slide.At(1)) < 0.001f);
    }

    public void Dispose() => game.Dispose();

    private void Start(StripScript strip)
    {
        // Comparing with the earlier count lets a test start several comics. One that cannot start
        // would leave this waiting, so such tests call the player directly.
        var before = starts;
        player.StartCutscene(strip.Address);
        game.Until(() => starts > before);
    }
}
