using System.Numerics;
using MorvaneWorld.Character;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Cameras;
using MorvaneWorld.Enviro;
using MorvaneWorld.Geo;
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>The player in the streets of the whole game.</summary>
public sealed class MapTests : IDisposable
{
    private readonly WholeGame game = new(isDeveloper: true);
    private readonly Walker walker;
    private readonly Transform avatar;

    public MapTests()
    {
        game.Play();
        (walker, avatar) = (game.Get<Walker>(), game.Get<PlayerModule>().Transform);
        game.Until(() => walker.IsTerrainReady);
    }

    private Transform Eye => game.Get<CameraModule>().CurrentCamera.Transform;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_asks_for_his_horse_gets_it_without_a_warning_and_stands_soon_after_he_stops()
    {
        var horse = avatar.Object.GetComponentInChildren<HorseController>()!;
        var ahead = new Vector2(560, 2000);
        game.Host.Input.MovePointer(ahead);
        game.Until(() => !game.Get<IInputController>().IsPointerOverUI());
        game.Host.Input.ClickSecondary(ahead);
        game.Until(() => walker.Way.Any());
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
    public void On_a_drive_of_25_kilometres_the_middle_of_the_world_moves_unseen_and_the_driver_is_warned()
    {
        var (map, plane) = (game.Get<MapModule>(), new TangentPlane(walker.Place));
        var (moves, shift) = (0, Vector3.Zero);
        map.MapOriginChanged += offset => (moves, shift) = (moves + 1, shift + offset);
        var (place, view) = (avatar.Position, Eye.Position - avatar.Position);

        const float step = 2.1f;
        for (var metres = 0f; metres < 25_000; metres += step)
        {
            // As a phone in a car would tell it.
            walker.Follow(plane.ToLatLng(metres, 0));
            game.Get<GyroscopeSensor>().Tick();
            game.Frames(1);
            Assert.InRange(Vector3.Distance(place, avatar.Position - shift), 0, 2 * step);
            Assert.InRange(Vector3.Distance(view, Eye.Position - avatar.Position), 0, 1);
            (place, view) = (avatar.Position - shift, Eye.Position - avatar.Position);
        }

        Assert.Equal(2, moves);
        Assert.True(game.Get<ISpeedReminder>().IsShown);
    }

    [Fact]
    public void Close_to_the_player_the_camera_stays_out_of_every_house_on_the_way()
    {
        var (streets, camera) = (game.Get<MapModule>().Streets!, game.Get<CameraModule>());
        game.Until(() => streets.IsComplete);
        var rig = game.Host.Scenes.Find<CameraController>()!;
        rig.SetZoomInstantly(0);
        rig.Object.Require<FreeLookCamera>().SetOrbits((4, 60), (4, 60));
        var overRoofs = 0;

        for (var heading = 0; heading < 3600; heading += 13)
        {
            camera.LookAlong(heading);
            game.Frames(1);
            var roof = streets.RoofAt(Eye.Position, 0.5f);
            overRoofs += roof > 4 ? 1 : 0;
            Assert.True(Eye.Position.Y > roof, $"{Eye.Position.Y} m high under a roof of {roof} m");
        }

        Assert.NotEqual(0, overRoofs);
    }

    [Fact]
    public void Nonsense_from_the_sensor_moves_nobody()
    {
        var (before, place) = (avatar.Position, game.Get<LocationModule>().PlayerLocation);
        foreach (var (latitude, longitude) in ((double, double)[])[(double.NaN, 0), (0, double.NegativeInfinity), (95, 0), (place.LatDegrees, place.LngDegrees)])
        {
            game.Get<MyCustomNative>().ReportLocation(S2LatLng.FromDegrees(latitude, longitude));
            game.Frames(30);
            Assert.InRange(Vector3.Distance(before, avatar.Position), 0, 0.001f);
        }
    }

    [Fact]
    public void A_curse_lies_over_the_picture_until_it_is_lifted()
    {
        game.Get<CommandRunner>().Run("ToggleCurse(1)");
        game.Frames(2);
        Assert.True(IsCurseShown());

        game.Get<CommandRunner>().Run("ToggleCurse(0)");
        game.Frames(2);
        Assert.False(IsCurseShown());

        bool IsCurseShown() => game.Host.Scenes.AllObjects()
            .Any(effect => effect.GetComponent<ScreenSpaceFXInstance>() is not null && effect.Name == "Curse(Clone)");
    }
}
