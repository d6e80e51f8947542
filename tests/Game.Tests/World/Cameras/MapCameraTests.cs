/*
 * Checks the map camera's zoom, senses mode, rotation and compass modes, and the fade that covers
 * the map. Each test starts its own map game, which must exist before Controller can find the
 * camera in the current scenes. Input is simulated on the current host or replaced by direct calls
 * to the controller, and frames then let springs, turns and fades run. Signals connect the camera,
 * the compass button and the senses medallion, so several tests fire or record them.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Poi;
using MorvaneWorld.Tests.Game.World.Map;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Cameras;

public sealed class MapCameraTests
{
    /// <summary>
    /// Collects the requests for senses mode. The test framework creates a new instance for each
    /// test, so it starts empty.
    /// </summary>
    private readonly List<MedallionPressedSignal> senses = [];

    [Fact]
    public void Zoom_beyond_the_limit_springs_back()
    {
        using var game = new MapGame();
        var camera = Controller();
        camera.SetZoomInstantly(0.65f);
        camera.Zoom(0.1f);
        // The step began below the limit of 0.7 and counts in full: 0.65 + 0.1. The next one
        // begins beyond it and counts a tenth: 0.75 + 0.01.
        Assert.Equal(0.75f, camera.TargetZoom, 3);
        camera.Zoom(0.1f);
        Assert.Equal(0.76f, camera.TargetZoom, 3);

        camera.Reset = true;
        game.Frames(8);
        // The spring is still on its way after eight frames and has arrived after 18.
        Assert.InRange(camera.TargetZoom, 0.701f, 0.755f);
        game.Frames(10);
        Assert.Equal(0.7f, camera.TargetZoom, 3);
    }

    [Fact]
    public void Held_full_zoom_opens_senses_mode_once()
    {
        using var game = new MapGame();
        game.Scope.Signals.Subscribe<MedallionPressedSignal>(senses.Add);
        var camera = Controller();
        camera.SetZoom(0.6f);
        camera.Zoom(0.4f);
        camera.Zoom(0.1f);
        // Reaching full zoom and pushing on at once is not enough; some time has to pass first.
        Assert.Empty(senses);
        game.Frames(40);
        camera.SetZoom(1);
        camera.Zoom(0);
        // Even after the wait, a zoom step of zero must not open the mode.
        Assert.Empty(senses);
        camera.Zoom(0.1f);
        Assert.True(Assert.Single(senses).IsEnabled);
        // Plays the answer to the request. Once it is accepted, further zooming may not send
        // another.
        game.Scope.Signals.Fire(new MedallionPressAcceptedSignal());
        camera.Zoom(0.1f);
        Assert.Single(senses);
    }

    [Fact]
    public void Pinch_can_zoom_out_to_senses_mode()
    {
        using var game = new MapGame();
        game.Scope.Signals.Subscribe<MedallionPressedSignal>(senses.Add);
        game.Frames(2);
        var input = Host.Current.Input;
        var middle = Host.Current.Screen.Size / 2;
        var camera = Controller();
        var before = camera.TargetZoom;
        input.PressPointer(middle - Vector2.UnitX * 500, finger: true);
        input.PutSecondFinger(middle + Vector2.UnitX * 500);
        game.Frames();
        Assert.Equal(2, input.Touches.Count);
        // The fingers close in from 1000 to 56 apart, 16 a frame, so the zoom grows in small steps
        // as with a real pinch.
        for (var reach = 500; reach > 20; reach -= 8)
        {
            input.MovePointer(middle - Vector2.UnitX * reach);
            input.PutSecondFinger(middle + Vector2.UnitX * reach);
            game.Frames();
        }

        Assert.Equal(1, camera.TargetZoom);
        Assert.NotEmpty(senses);
        input.PutSecondFinger(null);
        input.ReleasePointer(middle);
        game.Frames(30);
        // After the fingers are lifted, the zoom returns to its normal range, at most 0.7.
        Assert.InRange(camera.TargetZoom, before, 0.7f);
    }

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 0.275f)]
    public void Double_tap_and_drag_zooms(bool finger, float sensitivity)
    {
        using var game = new MapGame();
        game.Frames(2);
        var input = Host.Current.Input;
        var point = Host.Current.Screen.Size / 2;
        var camera = Controller();
        camera.SetZoomInstantly(0.1f);
        input.PressPointer(point, finger);
        input.ReleasePointer(point);
        // The short pause keeps both presses close enough to count as a double tap.
        game.Frames(4);
        input.PressPointer(point, finger);
        game.Frames();
        input.MovePointer(point + Vector2.UnitY * Host.Current.Screen.Height / 4);
        game.Frames(2);
        // A quarter of the screen's height adds half the sensitivity: 0.1 + 0.25 = 0.35 for a
        // finger, 0.1 + 0.1375 = 0.2375 for the mouse.
        Assert.Equal(0.1f + sensitivity / 2, camera.TargetZoom, 3);
    }

    [Fact]
    public void Compass_button_switches_between_the_modes()
    {
        using var game = new MapGame();
        var module = game.Scope.Resolve<CameraModule>();
        // The query is lazy: the signals fire while the assertion reads it, and reading it again
        // would fire them again.
        var modes = Enumerable.Range(0, 3).Select(_ =>
        {
            game.Scope.Signals.Fire(new CameraModeChanged(CameraModule.Mode.Next));
            return module.CurrentMode;
        });
        Assert.Equal([CameraModule.Mode.Gyroscope, CameraModule.Mode.North, CameraModule.Mode.Gyroscope], modes);
    }

    /// <summary>From left to right past the avatar, at different distances above it in fractions of the screen's height.</summary>
    [Theory]
    [InlineData(0.3f, 60, -106)]
    [InlineData(0.05f, 60, -56)]
    [InlineData(0.005f, 60, -6)]
    [InlineData(0.005f, 8, -6)]
    public void Drag_through_the_avatar_does_not_flip_the_map(float above, int steps, float expected)
    {
        using var game = new MapGame();
        game.Frames(30);
        var input = Host.Current.Input;
        var height = Host.Current.Screen.Size.Y;
        var avatar = Host.Current.Scenes.FindByTag(CameraTags.World)!.Require<Camera>().WorldToScreen(game.Avatar.Transform.Position);
        var before = Controller().GetXAxisValue();

        input.PressPointer(At(0));
        game.Frames(2);
        for (var step = 1; step <= steps; step++)
        {
            input.MovePointer(At((float)step / steps));
            game.Frames();
        }

        input.ReleasePointer(At(1));
        game.Frames(60);

        // The last argument is a tolerance of three degrees, as it is a float; integers in this
        // place elsewhere count decimals.
        Assert.Equal(expected, Angles.Difference(before, Controller().GetXAxisValue()), 3f);

        // Runs from 0.4 screen heights left of the avatar to 0.4 right of it; a share of 0.5 is
        // straight above.
        Vector2 At(float share) => new(avatar.X + (share - 0.5f) * 0.8f * height, avatar.Y + above * height);
    }

    [Fact]
    public void North_mode_rotates_the_map_the_shortest_way()
    {
        using var game = new MapGame();
        game.Frames(2);
        var camera = Controller();
        camera.Rotate(725);
        game.Frames(60);
        // 725 degrees are two full turns and 5 degrees.
        Assert.Equal(5, camera.GetXAxisValue(), 1);
        game.Scope.Signals.Fire(new CameraModeChanged(CameraModule.Mode.Next));
        // The first signal leads to the gyroscope mode, the second back to north.
        game.Scope.Signals.Fire(new CameraModeChanged(CameraModule.Mode.Next));
        game.Frames(60);
        Assert.Equal(0, Angles.Difference(0, camera.GetXAxisValue()), 1);
    }

    [Fact]
    public void Reversed_fade_enables_the_camera_and_calls_all_callbacks()
    {
        using var game = new MapGame();
        var fade = game.Scope.Resolve<FadeController>();
        var brain = Host.Current.Scenes.FindByTag(CameraTags.World)!.Require<CameraBrain>();
        var calls = new List<string>();
        fade.FadeToBlack(() => calls.Add("dark"));
        Assert.False(brain.Enabled);
        game.Frames(10);
        fade.FadeBack(() => calls.Add("back"), 0.3f);
        // The first fade's callback must have run by now, even though the fade was turned round,
        // so nobody waits for it in vain.
        Assert.Equal(["dark"], calls);
        game.Frames(30);
        Assert.Equal(["dark", "back"], calls);
        Assert.True(brain.Enabled);
        Assert.False(fade.Canvas.Enabled);
    }

    [Fact]
    public void Immediate_or_repeated_fade_completes()
    {
        using var game = new MapGame();
        var fade = game.Scope.Resolve<FadeController>();
        var heard = new List<string>();
        game.Scope.Signals.Subscribe<FadingToBlackStarted>(_ => heard.Add("starts"));
        game.Scope.Signals.Subscribe<FadedToBlack>(_ => heard.Add("is dark"));
        fade.FadeToBlack(() => heard.Add("called"), duration: 0);
        fade.FadeToBlack(() => heard.Add("called"));
        // With no duration all of it happens within the call. The second fade finds the screen
        // dark already, so it does not start again but still reports and calls back.
        Assert.Equal(["starts", "is dark", "called", "is dark", "called"], heard);
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(3000, true)]
    public void Jump_to_a_distant_place_is_covered_until_the_ground_is_there(float east, bool isCovered)
    {
        using var game = new MapGame();
        var fade = game.Scope.Resolve<FadeController>();
        var ground = Host.Current.Scenes.Find<GridSpawn>()!.Transform;

        game.Scope.Resolve<WalkerControls>().JumpTo(new TangentPlane(MapGame.Start).ToLatLng(east, 0));
        Assert.Equal(isCovered, fade.IsCovering);

        // After ten seconds of game time, the cover ends without ground.
        game.Until(() => !fade.IsCovering, frame: 0.0001);
        Assert.InRange(ground.Position.X, east - 250, east + 50);
        game.Until(() => !fade.Canvas.Enabled);
    }

    private static CameraController Controller() => Host.Current.Scenes.Find<CameraController>()!;
}
