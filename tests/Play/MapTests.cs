/*
 * Moves the player and the camera through the whole game and checks where they end up. The test
 * framework creates a new instance for each test, so each has its own game, which the constructor
 * starts and Dispose ends. The constructor returns only when the terrain is ready. The tests then
 * send clicks, locations, headings or commands, let frames pass, and compare the positions of
 * avatar and Eye.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Walking, riding and driving on the map of the whole game.</summary>
public sealed class MapTests : IDisposable
{
    private readonly WholeGame game = new(isDeveloper: true);
    private readonly Walker walker;
    private readonly Transform avatar;

    public MapTests()
    {
        game.Play();
        walker = game.Get<Walker>();
        avatar = game.Get<PlayerModule>().Transform;
        game.Until(() => walker.IsTerrainReady);
    }

    /// <summary>
    /// Looked up at each use, so a change of the current camera is followed.
    /// </summary>
    private Transform Eye => game.Get<CameraModule>().CurrentCamera.Transform;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Requested_horse_causes_no_speed_warning_and_stops_quickly()
    {
        var horse = avatar.Object.GetComponentInChildren<HorseController>()!;
        var ahead = new Vector2(560, 2000);
        game.Host.Input.MovePointer(ahead);
        // The click must reach the map, so it waits until no control lies under the pointer.
        game.Until(() => !game.Get<IInputController>().IsPointerOverUI());
        game.Host.Input.ClickSecondary(ahead);
        game.Until(() => walker.Way.Any());
        // The goal is read before the ride, because the way is empty on arrival.
        var goal = game.Get<LocationModule>().CoordsToWorldSpace(walker.Way.Last());

        game.Host.Input.PressKey(Key.Space);
        game.Frames(4 * 60);
        Assert.True(horse.IsActive);
        game.Until(() => !walker.Way.Any());
        game.Frames(3 * 60);

        Assert.InRange(Vector3.Distance(goal, avatar.Position), 0, 1);
        Assert.False(game.Get<ISpeedReminder>().IsShown);
    }

    [Fact]
    public void Long_drive_moves_the_world_origin_and_shows_a_speed_warning()
    {
        var map = game.Get<MapModule>();
        var plane = new TangentPlane(walker.Place);
        var moves = 0;
        var shift = Vector3.Zero;
        // Adds up all moves of the origin. Subtracting the sum from a position gives the place as
        // if the origin had never moved: an avatar at 9000 that is moved by -9000 stands at 0, and
        // 0 - (-9000) is 9000 again.
        map.MapOriginChanged += offset =>
        {
            moves++;
            shift += offset;
        };
        var place = avatar.Position;
        var view = Eye.Position - avatar.Position;

        const float step = 2.1f;
        for (var metres = 0f; metres < 25_000; metres += step)
        {
            // Locations like those of a phone in a car.
            walker.Follow(plane.ToLatLng(metres, 0));
            game.Get<GyroscopeSensor>().Tick();
            game.Frames(1);
            // Without the shift, each move of the origin would look like a huge jump. The limit is
            // two steps, or 4.2, in a frame.
            Assert.InRange(Vector3.Distance(place, avatar.Position - shift), 0, 2 * step);
            // The camera has to move together with the avatar in the same frame, or the player
            // would see a jerk.
            Assert.InRange(Vector3.Distance(view, Eye.Position - avatar.Position), 0, 1);
            place = avatar.Position - shift;
            view = Eye.Position - avatar.Position;
        }

        Assert.Equal(2, moves);
        Assert.True(game.Get<ISpeedReminder>().IsShown);
    }

    [Fact]
    public void Close_camera_never_enters_houses()
    {
        var streets = game.Get<MapModule>().Streets!;
        var camera = game.Get<CameraModule>();
        game.Until(() => streets.IsComplete);
        var rig = game.Host.Scenes.Find<CameraController>()!;
        rig.SetZoomInstantly(0);
        rig.Object.Require<FreeLookCamera>().SetOrbits((4, 60), (4, 60));
        var overRoofs = 0;

        // Taken as degrees, this is ten turns. 13 does not divide 360, so each turn looks in new
        // directions: the second begins at 364, which is 4.
        for (var heading = 0; heading < 3600; heading += 13)
        {
            camera.LookAlong(heading);
            game.Frames(1);
            var roof = streets.RoofAt(Eye.Position, 0.5f);
            // Counts views above a roof higher than 4 m, so the last check can prove that the
            // camera met houses at all.
            overRoofs += roof > 4 ? 1 : 0;
            Assert.True(Eye.Position.Y > roof, $"{Eye.Position.Y} m high under a roof of {roof} m");
        }

        Assert.NotEqual(0, overRoofs);
    }

    [Fact]
    public void Invalid_locations_are_ignored()
    {
        var before = avatar.Position;
        var place = game.Get<LocationModule>().PlayerLocation;
        // Covers a value that is no number, an infinite one and a latitude beyond 90. The last
        // location is valid, but it is the player's own and must not move the avatar either.
        foreach (var (latitude, longitude) in ((double, double)[])[(double.NaN, 0), (0, double.NegativeInfinity), (95, 0), (place.LatDegrees, place.LngDegrees)])
        {
            game.Get<MyCustomNative>().ReportLocation(S2LatLng.FromDegrees(latitude, longitude));
            game.Frames(30);
            Assert.InRange(Vector3.Distance(before, avatar.Position), 0, 0.001f);
        }
    }

    [Fact]
    public void Curse_changes_the_picture_until_it_ends()
    {
        game.Get<CommandRunner>().Run("ToggleCurse(1)");
        game.Frames(2);
        Assert.True(IsCurseShown());

        game.Get<CommandRunner>().Run("ToggleCurse(0)");
        game.Frames(2);
        Assert.False(IsCurseShown());

        // Finds the effect by its exact name, so renaming it would break the first check and make
        // the second pass for nothing.
        bool IsCurseShown() => game.Host.Scenes.AllObjects()
            .Any(effect => effect.GetComponent<ScreenSpaceFXInstance>() is not null && effect.Name == "Curse(Clone)");
    }
}
