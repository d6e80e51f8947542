/*
 * Checks the ambient module from the signals that request or stop tracks to the clips that sound.
 * The constructor registers small tracks under the names that the tracklist uses, then creates the
 * module. Tests fire signals, let time pass with game.Pass and look at the playing sources or at
 * the playback objects in the scene. The expected clips follow from the positions in Layer, so
 * changing a length there shifts the times in many tests.
 */
using static MorvaneWorld.Audio.TrackCategory;

namespace MorvaneWorld.Tests.Game.Audio;

public sealed class AmbientTests : IDisposable
{
    /// <summary>
    /// Falls from 1 to 0 within half a second, which is how long an intro is still heard after its
    /// loop has started.
    /// </summary>
    private static readonly Curve Fade = Curve.Linear((0f, 1f), (0.5f, 0f));

    private readonly AudioGame game = new();
    /// <summary>
    /// Lets a test decide when the track "slow" finishes loading.
    /// </summary>
    private readonly TaskCompletionSource<Track> slowTrack = new();

    public AmbientTests()
    {
        // Track 5, "nowhere", is in the tracklist below but has no asset here, so a request for it
        // must end without a playback.
        var table = new AssetTable();
        table.Add("day", () => Music(1, "day", Map, Day));
        table.Add("night", () => Music(2, "night", Map, Night));
        table.Add("rain", () => Soundscape(3, "rain", Rain));
        table.Add("pausing", () => Music(6, "pausing", Water, variation: "other "));
        table.AddAsync("slow", () => slowTrack.Task);
        var store = new AssetStore(table);
        new AmbientModuleInstaller(new Tracklist(
        [
            new(1, "day", Map, Day), new(2, "night", Map, Night), new(3, "rain", Rain), new(4, "slow", Map | Cursed),
            new(5, "nowhere", TrackCategory.Nest),
            new(6, "pausing", Water),
        ])).Install(game.Scope);
        // The link factory has to be bound before the module is resolved, so that tracks are
        // loaded from this table.
        game.Scope.BindInstance(new UnifiedLinkFactory(new AddressablesManager(store)));
        game.Scope.Resolve<AmbientModule>().InitializeModule();
    }

    public void Dispose() => game.Dispose();

    private static LoopTrack Music(int id, string name, TrackCategory category, TrackCategory optional = 0, string? variation = null) => new()
    {
        ID = id,
        Name = name,
        Category = category,
        Optional = optional,
        Layer = Layer(""),
        Variations = variation is null ? [] : [Layer(variation)],
    };

    /// <summary>
    /// The intro hands over to the loop at 2 s and can be left at 1 s. The loop can be left at 2 s
    /// and at its end, 4 s. The climax is as long as the loop, so both can run at the same
    /// position. The prefix tells variations apart by their clip names.
    /// </summary>
    private static LoopLayer Layer(string prefix) => new(
        "Map Music",
        new IntroClip(AudioGame.Clip(3f, $"{prefix}intro"), Fade, 2f, 1f),
        new LoopClip(AudioGame.Clip(4f, $"{prefix}loop"), Fade, 2f, 4f),
        AudioGame.Clip(1f, $"{prefix}outro"),
        AudioGame.Clip(4f, "climax"));

    private static AmbientTrack Soundscape(int id, string name, TrackCategory category) => new()
    {
        ID = id,
        Name = name,
        Category = category,
        LayersToPlay =
        [
            new AmbientLayer("Map Ambience", new AmbientClip(AudioGame.Clip(5f, "drops")) { IsLoop = true }) { FadeInClips = true },
            new AmbientLayer("Map Ambience", new AmbientClip(AudioGame.Clip(1f, "thunder"))) { RandomInterval = 2f },
        ],
    };

    /// <summary>
    /// The names are sorted, so the order of the objects in the scene doesn't matter.
    /// </summary>
    private string[] Clips() => [.. game.Playing.Select(source => source.Clip!.Name).Order()];

    /// <summary>
    /// A playback object can exist while nothing sounds, as in a pause between rounds. Inactive
    /// objects are included for that reason.
    /// </summary>
    private string[] Playbacks() =>
        [.. game.Host.Scenes.AllObjects(includeInactive: true).Where(o => o.GetComponent<Playback>() is not null).Select(o => o.Name).Order()];

    [Fact]
    public void Time_and_weather_select_the_music()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal([Map], [Night, Rain]));
        game.Signals.Fire(new PlayAmbientTrackSignal([Map], [Night]));
        game.Signals.Fire(new PlayAmbientTrackSignal([Rain], null));
        game.Signals.Fire(new PlayAmbientTrackSignal([TrackCategory.Nest], null));
        game.Signals.Fire(new PlayAmbientTrackSignal([Forest], null));
        // The second request for the night music adds no second playback. Rain plays next to it,
        // while Nest has no asset and Forest no track.
        Assert.Equal(["Ambient Playback (night)", "Ambient Playback (rain)"], Playbacks());

        game.Signals.Fire(new StopAllAmbientTracksContainingCategories([Rain]));
        game.Pass(2.2);
        Assert.Equal(["Ambient Playback (night)"], Playbacks());
    }

    [Fact]
    public void Music_ends_only_at_exit_positions()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal(1));
        game.Pass(0.2);
        Assert.Equal(["intro"], Clips());
        game.Pass(2);
        Assert.Equal(["intro", "loop"], Clips());
        // At 2.8 s the intro has faded out, although its clip lasts 3 s.
        game.Pass(0.6);
        Assert.Equal(["loop"], Clips());

        // The loop is at 0.8 s when the stop arrives. It goes on to its exit at 2 s, so nothing
        // changes after one second, and the outro follows within the next 0.4 s.
        game.Signals.Fire(new StopAmbientTrackSignal([Map]));
        game.Pass(1);
        Assert.Equal(["loop"], Clips());
        game.Pass(0.4);
        Assert.Contains("outro", Clips());
        game.Pass(1.2);
        Assert.Empty(Playbacks());
    }

    [Theory]
    [InlineData(Night, "night")]
    [InlineData(Day, "day")]
    public void New_music_replaces_the_old_one_within_seconds(TrackCategory time, string name)
    {
        game.Signals.Fire(new PlayAmbientTrackSignal([Map], [Day]));
        game.Pass(2.5);
        game.Signals.Fire(new StopAmbientSignal());
        game.Signals.Fire(new PlayAmbientTrackSignal([Map], [time]));
        game.Pass(1);
        Assert.Equal(2, Playbacks().Length);
        // The new music is still in its intro, so the source named "loop" is the old one. A fade
        // of 2.5 s has 1 - 1 / 2.5 = 0.6 left after one second. Even the same track gets a new
        // playback.
        Assert.Equal(0.6f, game.Playing.First(source => source.Clip!.Name == "loop").Fade, 0.05f);
        game.Pass(1.6);
        Assert.Equal([$"Ambient Playback ({name})"], Playbacks());
        Assert.All(game.Playing, source => Assert.Equal(1f, source.Fade));
    }

    /// <summary>The length of its rounds and pauses is random.</summary>
    [Fact]
    public void Music_with_variations_pauses_after_some_rounds()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal(6));
        // The checks at 7, 16 and 38 s are far enough apart to hold for any random length: the
        // rounds end between the first two, and the pause outlasts the third.
        game.Pass(7);
        Assert.Equal(["loop"], Clips());
        game.Pass(9);
        Assert.Empty(Clips());
        game.Pass(22);
        Assert.Empty(Clips());
        Assert.Single(Playbacks());
        // Forbidding pauses ends the current one at once, and the variation starts with its loop,
        // without an intro.
        game.Signals.Fire(new AllowMusicPausesSignal(false));
        game.Pass(0.2);
        Assert.Equal(["other loop"], Clips());

        game.Signals.Fire(new StopAllAmbientTracksContainingCategories([Water], 0.5f));
        game.Pass(0.6);
        Assert.Empty(Playbacks());
    }

    [Fact]
    public void Climax_keeps_the_rhythm_of_the_loop()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal(6));
        game.Pass(3);
        game.Signals.Fire(new MusicClimaxSignal(true));
        game.Pass(2);
        var climax = game.Playing.Single(source => source.Clip!.Name == "climax");
        // The climax joins at the loop's current position instead of at its own start. Otherwise
        // the beats would drift apart.
        Assert.Equal(game.Playing.Single(source => source.Clip!.Name == "loop").Position, climax.Position, 4);
        Assert.Equal(1f, climax.Fade);
        game.Signals.Fire(new MusicClimaxSignal(false));
        game.Pass(2);
        Assert.Equal(0f, climax.Fade);
    }

    [Fact]
    public void Music_stopped_during_the_intro_skips_the_loop()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal(1));
        game.Pass(0.5);
        game.Signals.Fire(new StopAmbientSignal());
        // The stop comes at 0.5 s and the intro's exit is at 1 s, so at 0.9 s only the intro is
        // heard and at 1.2 s the outro overlaps it.
        game.Pass(0.4);
        Assert.Equal(["intro"], Clips());
        game.Pass(0.3);
        Assert.Equal(["intro", "outro"], Clips());
        game.Pass(1.5);
        Assert.Empty(Playbacks());
    }

    [Fact]
    public void Soundscape_layers_continue_and_fade_out_when_stopped()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal([Rain], null));
        game.Pass(0.5);
        Assert.Equal(["drops", "thunder"], Clips());
        // The looping layer is still fading in after half a second.
        Assert.InRange(game.Playing.Single(source => source.Clip!.Name == "drops").Volume, 0.3f, 0.6f);
        game.Pass(1);
        Assert.Equal(["drops"], Clips());
        // The thunder lasts 1 s. After a gap of about 2 s it is heard again at 3.5 s.
        game.Pass(2);
        Assert.Equal(["drops", "thunder"], Clips());

        game.Signals.Fire(new StopAmbientSignal());
        game.Pass(2.2);
        Assert.Empty(Playbacks());
    }

    [Fact]
    public void Suspending_the_game_pauses_the_music()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal(1));
        game.Pass(0.2);
        game.Signals.Fire(new ApplicationFocus(false));
        game.Pass(1);
        Assert.InRange(game.Playing[0].Position, 0.1f, 0.3f);
        game.Signals.Fire(new ApplicationFocus(true));
        game.Pass(0.5);
        // The position goes on from about 0.2 s, and 0.5 s later it is about 0.7 s. The second
        // without focus doesn't count.
        Assert.InRange(game.Playing[0].Position, 0.6f, 0.8f);
    }

    [Fact]
    public void Loop_test_stops_the_music_at_the_given_position()
    {
        game.Scope.Resolve<AmbientModule>().TestLoop(1, 3);
        // The loop starts at 2 s, so its position 3 is reached at 5 s. The next exit, position 4,
        // comes at 6 s, which is why the outro sounds at 6.4 s.
        game.Pass(3.8);
        Assert.Contains("loop", Clips());
        game.Pass(2.6);
        Assert.Contains("outro", Clips());
        game.Pass(1.5);
        Assert.Empty(Playbacks());
    }

    [Fact]
    public void Music_stopped_while_loading_is_not_played()
    {
        game.Signals.Fire(new PlayAmbientTrackSignal([Map, Cursed], null));
        game.Signals.Fire(new StopAmbientSignal());
        slowTrack.SetResult(Music(4, "slow", Map | Cursed));
        // The yields and frames give the finished load a chance to continue, so that a playback
        // started by mistake would show up.
        for (var i = 0; i < 20; i++)
        {
            Thread.Yield();
            game.Pass(0.05);
        }

        Assert.Empty(Playbacks());
        game.Signals.Fire(new PlayAmbientTrackSignal([Map, Cursed], null));
        TestWait.Until(() => Playbacks().Length == 1, () => game.Pass(0.05));
    }
}
