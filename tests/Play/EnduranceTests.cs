/*
 * Disturbs the clock, the host or the pointer of a running game and checks that windows,
 * connection and camera cope. xUnit creates the class anew for each test, so the constructor
 * starts a separate game, passes 120 frames, and Dispose ends it. OpenSettings and PressEscape
 * cover and uncover the map, and both pass frames before they return.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Options;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Unusual situations in the whole game: slow motion, long pauses, covered controls.</summary>
public sealed class EnduranceTests : IDisposable
{
    private readonly WholeGame game = new();

    public EnduranceTests()
    {
        game.Play();
        game.Frames(120);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Slow_motion_does_not_affect_windows_or_the_connection()
    {
        game.Host.Clock.TimeScale = 0.001f;
        OpenSettings();
        var frames = 0;
        // The condition counts its own calls. At this scale 600 frames bring as much scaled time
        // as 0.6 frames at full speed, so anything that ran on scaled time would hardly move.
        game.Until(() => ++frames == 600);
        PressEscape();
        Assert.Equal(0, game.Get<GuiModule>().OpenedPopUpCount());
        Assert.False(game.Get<ClientWorker>().IsPaused);
    }

    [Fact]
    public void Clock_is_synchronized_once_after_a_minute_in_the_background()
    {
        var syncs = 0;
        var losses = 0;
        // Input blocked by the time source counts as a synchronization, and a block from any other
        // sender as a loss.
        game.Signals.Subscribe<BlockInput>(signal => _ = signal.Value is ISyncedTimeSource ? syncs++ : losses++);
        var shown = game.Host.Clock.ScreenTime;
        game.Host.Suspend();
        for (var second = 0; second < 60; second++)
        {
            // 60 rounds skip 54 seconds in all, with 360 frames run in between, and ScreenTime
            // must not advance during any of it.
            game.SkipTime(TimeSpan.FromSeconds(0.9));
            game.Frames(6);
        }

        Assert.Equal(shown, game.Host.Clock.ScreenTime);
        game.Host.Resume();
        var time = game.Get<ISyncedTimeSource>();
        var isSet = false;
        // A time update counts once a synchronization has blocked input. The 60 frames after it
        // would expose a second one.
        time.TimeUpdatedEvent += (_, _) => isSet = syncs > 0;
        game.Until(() => isSet);
        game.Frames(60);
        Assert.Equal((1, 0), (syncs, losses));
    }

    [Fact]
    public void Mouse_wheel_zooms_the_map_only_where_it_is_not_covered()
    {
        var camera = game.Get<CameraModule>();
        var before = camera.CurrentCamera.Transform.Position;
        OpenSettings();
        TurnWheel();
        // The tolerance of 0.5 allows for slight drift, well below the distance of 2 that the same
        // five notches must exceed on the uncovered map.
        Assert.Equal(0, Vector3.Distance(before, camera.CurrentCamera.Transform.Position), 0.5f);
        PressEscape();
        TurnWheel();
        Assert.True(Vector3.Distance(before, camera.CurrentCamera.Transform.Position) > 2);
    }

    private void TurnWheel()
    {
        game.Host.Input.MovePointer(game.Host.Screen.Size * new Vector2(0.5f, 0.45f));
        for (var notch = 0; notch < 5; notch++)
        {
            game.Host.Input.TurnWheel(-1);
            game.Frames(10);
        }
    }

    private void OpenSettings()
    {
        game.Click(game.Host.Scenes.Find<MapPanel>()!.Settings);
        game.Until(() => game.Host.Scenes.Find<SettingsWindow>() is { } window && window.IsShown());
        game.Frames(30);
    }

    private void PressEscape()
    {
        game.Host.Input.PressKey(Key.Escape);
        game.Host.Input.ReleaseKey(Key.Escape);
        game.Frames(60);
    }
}
