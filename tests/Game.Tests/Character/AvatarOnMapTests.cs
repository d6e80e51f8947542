/*
 * Checks what the avatar on the map does in response to position reports, frames and signals:
 * walking, teleporting, riding, reporting distance, and choosing volume and music. Each test
 * starts its own AvatarGame, since xUnit creates a new instance of the class per test, and
 * disposes it afterwards. Most tests alternate Report, which sets the target, with Frames, which
 * gives the avatar time to follow.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Tests.Game.Character;

public sealed class AvatarOnMapTests : IDisposable
{
    private readonly AvatarGame game = new();

    [Fact]
    public void Avatar_walks_towards_the_players_position()
    {
        game.Start().Report(30);
        game.Frames(10);
        // Ten frames are a sixth of a second: the avatar must have left the origin but not
        // arrived. The 900 frames that follow give it 15 seconds.
        Assert.InRange(game.Place.X, 0.5f, 29);
        game.Frames(900);
        Assert.InRange(Vector3.Distance(game.Place, new(30, 0, 0)), 0, 1.1f);
        // The target lies due east, along +X, which is a yaw of 90 degrees.
        Assert.Equal(90, game.Module.Transform.EulerAngles.Y, 1f);
    }

    [Theory]
    [InlineData(199.9f, false)]
    [InlineData(201, true)]
    public void Avatar_teleports_beyond_the_maximum_distance(float distance, bool jumps)
    {
        game.Start().Report(distance);
        game.Frames(1);
        // One frame is far too short to walk there, so being within a metre of the target proves a
        // jump.
        Assert.Equal(jumps, game.Place.X > distance - 1);
    }

    [Fact]
    public void Initial_placement_does_not_count_as_distance()
    {
        // Subscribes before Start, so a distance signal caused by the initial placement would be
        // caught.
        var walked = game.Hear<DistanceWalkedSignal>();
        game.Feet = new(900, 0);
        game.Start();
        Assert.Equal(900, game.Place.X, 1f);
        Assert.Empty(walked);
        game.Report(1150);
        game.Frames(2);
        // From 900 to 1150 is 250 metres, beyond the teleport distance, and it still arrives as a
        // single signal.
        Assert.Equal(250, Assert.Single(walked).Distance);
    }

    [Fact]
    public void Distance_is_reported_completely_in_few_requests()
    {
        game.Start();
        var walked = game.Hear<DistanceWalkedSignal>();
        var times = new List<double>();
        // Each step is 20 metres in 30 frames, half a second, so the avatar is led 1200 metres in
        // 30 seconds.
        for (var step = 1; step <= 60; step++)
        {
            game.Report(step * 20);
            for (var frame = 0; frame < 30; frame++)
            {
                game.Frames(1);
                // Notes the game time of each new request. At most one time is added per frame, so
                // a second request in the same frame would be noted one frame late.
                if (game.Asked.Count > times.Count)
                    times.Add(game.Host.Clock.GameTime);
            }
        }

        Assert.True(times.Count >= 3);
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 5));
        Assert.All(walked, signal => Assert.InRange(signal.Distance, 100, 120));
        var told = game.Asked.OfType<DistanceTraveledRequest>().Sum(request => request.Param);
        // Distance walked since the last request is not told yet, so the sum may lag behind the
        // position by up to 400 metres; the -5 leaves room for rounding.
        Assert.InRange(game.Place.X - told, -5, 400);
    }

    [Fact]
    public void Avatar_mounts_after_three_fast_seconds_and_can_be_dismounted_immediately()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: false));
        Assert.True(Ride(seconds: 8));
        game.Signals.Fire(new PlayerStateChangedSignal(PlayerState.Enviro, PlayerState.Map));
        // No frame runs between the signal and this check, so the dismount must happen while the
        // signal is handled.
        Assert.False(Horse.ActiveSelf);
    }

    [Fact]
    public void Requested_horse_appears_immediately_at_any_frame_rate()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: false));
        game.WantsHorse = true;
        // Three steps of five 0.1-second frames last 1.5 seconds, less than the three fast seconds
        // that mounting takes without a request.
        for (var step = 0; step < 3; step++)
        {
            game.Report(game.Feet.X + 4);
            game.Frames(5, 0.1);
        }

        Assert.True(Horse.ActiveSelf);
    }

    [Fact]
    public void Horse_is_not_available_in_the_tutorial()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: true));
        // The same ride mounts the avatar when the tutorial is off, so only the tutorial flag can
        // make the difference.
        Assert.False(Ride(seconds: 8));
    }

    [Fact]
    public void Panel_lowers_the_maps_volume_until_it_closes()
    {
        game.Start();
        var volumes = new Dictionary<string, float>();
        // Keeps the last volume per group, because one signal can name several groups.
        game.Signals.Subscribe<GroupVolumeChangedSignal>(change => Array.ForEach(change.GroupNames, group => volumes[group] = change.Volume));
        game.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Alchemy, Success: true));
        Assert.Equal(0, volumes[AMBIENT_ENVIRONMENT]);
        Assert.Equal(0, volumes[MAP_MONSTERS_VOLUME]);
        Assert.Equal(0.5f, volumes[AMBIENT_MUSIC_VOLUME]);
        // Opening the Map panel counts as closing the other one, and each group that was changed
        // has to return to 1.
        game.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Map, Success: true));
        Assert.All(volumes.Values, volume => Assert.Equal(1, volume));
    }

    [Fact]
    public void Music_depends_on_time_weather_and_curse()
    {
        game.Start();
        var played = game.Hear<PlayAmbientTrackSignal>();
        game.Signals.Fire(new PlayerStateChangedSignal(PlayerState.Senses, PlayerState.Map));
        // Without known weather no track is chosen, even after a state change.
        Assert.Empty(played);

        var weather = new UpdateMapWeatherSignal(default, WeatherControl.SelWeather.Snow, 12, TimeOfDay.Night, MoonPhase.FullMoon, default);
        game.Signals.Fire(weather);
        Assert.Equal([TrackCategory.Map], played[0].Categories!);
        // One weather signal plays two tracks: the map music, with night and snow as optional
        // categories, and then the snow track alone.
        Assert.Equal([TrackCategory.Night, TrackCategory.Snow], played[0].Optional!);
        Assert.Equal([TrackCategory.Snow], played[1].Categories!);
        game.Signals.Fire(weather);
        // Repeating the same weather must not restart the music, so the count stays at 2.
        Assert.Equal(2, played.Count);
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.IS_CURSED, 1);
        Assert.Equal([TrackCategory.Map, TrackCategory.Cursed], played[2].Categories!);
    }

    [Fact]
    public void Followers_get_distinct_positions_around_the_player()
    {
        game.Start();
        // Each angle is 80 degrees after the last, modulo 360: 320 + 80 gives 40, and 280 + 80
        // gives 0. Nine steps make 720 degrees, two full turns, so the first nine angles all
        // differ.
        Assert.Equal([80f, 160, 240, 320, 40, 120, 200, 280, 0], Enumerable.Range(0, 9).Select(_ => game.Module.GetNextFreeAngle()));
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The horse is part of the body from the beginning and starts inactive, so ActiveSelf tells
    /// whether the avatar rides.
    /// </summary>
    private SceneObject Horse => game.Module.PlayerGameObject!.Find("horse")!;

    /// <summary>Moves at 20 metres per second. Returns whether the avatar rides.</summary>
    private bool Ride(int seconds)
    {
        // Fifteen frames are a quarter of a second, hence four steps per second. Eight seconds
        // make 32 steps of 5 metres, each far below the teleport distance.
        for (var step = 0; step < seconds * 4; step++)
        {
            game.Report(game.Feet.X + 5);
            game.Frames(15);
        }

        return Horse.ActiveSelf;
    }
}
