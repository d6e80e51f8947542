using System.Numerics;
using MorvaneWorld.Audio;
using MorvaneWorld.Engine;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using MorvaneWorld.World;
using static MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Tests.Game.Character;

public sealed class AvatarOnMapTests : IDisposable
{
    private readonly AvatarGame game = new();

    [Fact]
    public void It_walks_to_where_the_player_is_and_looks_there()
    {
        game.Start().Report(30);
        game.Frames(10);
        Assert.InRange(game.Place.X, 0.5f, 29);
        game.Frames(900);
        Assert.InRange(Vector3.Distance(game.Place, new(30, 0, 0)), 0, 1.1f);
        Assert.Equal(90, game.Module.Transform.EulerAngles.Y, 1f);
    }

    [Theory]
    [InlineData(199.9f, false)]
    [InlineData(201, true)]
    public void It_jumps_when_the_player_is_too_far_ahead(float distance, bool jumps)
    {
        game.Start().Report(distance);
        game.Frames(1);
        Assert.Equal(jumps, game.Place.X > distance - 1);
    }

    [Fact]
    public void To_be_put_on_the_map_is_no_walk_but_later_jumps_count()
    {
        var walked = game.Hear<DistanceWalkedSignal>();
        game.Feet = new(900, 0);
        game.Start();
        Assert.Equal(900, game.Place.X, 1f);
        Assert.Empty(walked);
        game.Report(1150);
        game.Frames(2);
        Assert.Equal(250, Assert.Single(walked).Distance);
    }

    [Fact]
    public void The_server_hears_of_all_that_was_walked_but_seldom()
    {
        game.Start();
        var walked = game.Hear<DistanceWalkedSignal>();
        var times = new List<double>();
        for (var step = 1; step <= 60; step++)
        {
            game.Report(step * 20);
            for (var frame = 0; frame < 30; frame++)
            {
                game.Frames(1);
                if (game.Asked.Count > times.Count)
                    times.Add(game.Host.Clock.GameTime);
            }
        }

        Assert.True(times.Count >= 3);
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 5));
        Assert.All(walked, signal => Assert.InRange(signal.Distance, 100, 120));
        var told = game.Asked.OfType<DistanceTraveledRequest>().Sum(request => request.Param);
        Assert.InRange(game.Place.X - told, -5, 400);
    }

    [Fact]
    public void It_mounts_after_three_fast_seconds_and_dismounts_at_once_when_told()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: false));
        Assert.True(Ride(seconds: 8));
        game.Signals.Fire(new PlayerStateChangedSignal(PlayerState.Enviro, PlayerState.Map));
        Assert.False(Horse.ActiveSelf);
    }

    [Fact]
    public void A_horse_that_is_asked_for_comes_at_once_also_on_a_slow_machine()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: false));
        game.WantsHorse = true;
        for (var step = 0; step < 3; step++)
        {
            game.Report(game.Feet.X + 4);
            game.Frames(5, 0.1);
        }

        Assert.True(Horse.ActiveSelf);
    }

    [Fact]
    public void Nobody_rides_in_the_tutorial()
    {
        game.Start();
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: true));
        Assert.False(Ride(seconds: 8));
    }

    [Fact]
    public void A_panel_quietens_the_map_and_the_map_comes_back()
    {
        game.Start();
        var volumes = new Dictionary<string, float>();
        game.Signals.Subscribe<GroupVolumeChangedSignal>(change => Array.ForEach(change.GroupNames, group => volumes[group] = change.Volume));
        game.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Alchemy, Success: true));
        Assert.Equal(0, volumes[AMBIENT_ENVIRONMENT]);
        Assert.Equal(0, volumes[MAP_MONSTERS_VOLUME]);
        Assert.Equal(0.5f, volumes[AMBIENT_MUSIC_VOLUME]);
        game.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Map, Success: true));
        Assert.All(volumes.Values, volume => Assert.Equal(1, volume));
    }

    [Fact]
    public void Music_follows_hour_weather_and_curse_once_they_are_known()
    {
        game.Start();
        var played = game.Hear<PlayAmbientTrackSignal>();
        game.Signals.Fire(new PlayerStateChangedSignal(PlayerState.Senses, PlayerState.Map));
        Assert.Empty(played);

        var weather = new UpdateMapWeatherSignal(default, WeatherControl.SelWeather.Snow, 12, TimeOfDay.Night, MoonPhase.FullMoon, default);
        game.Signals.Fire(weather);
        Assert.Equal([TrackCategory.Map], played[0].Categories!);
        Assert.Equal([TrackCategory.Night, TrackCategory.Snow], played[0].Optional!);
        Assert.Equal([TrackCategory.Snow], played[1].Categories!);
        game.Signals.Fire(weather);
        Assert.Equal(2, played.Count);
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.IS_CURSED, 1);
        Assert.Equal([TrackCategory.Map, TrackCategory.Cursed], played[2].Categories!);
    }

    [Fact]
    public void Those_who_follow_the_player_stand_around_him()
    {
        game.Start();
        Assert.Equal([80f, 160, 240, 320, 40, 120, 200, 280, 0], Enumerable.Range(0, 9).Select(_ => game.Module.GetNextFreeAngle()));
    }

    public void Dispose() => game.Dispose();

    private SceneObject Horse => game.Module.PlayerGameObject!.Find("horse")!;

    /// <summary>Twenty metres a second; returns whether the avatar rides then.</summary>
    private bool Ride(int seconds)
    {
        for (var step = 0; step < seconds * 4; step++)
        {
            game.Report(game.Feet.X + 5);
            game.Frames(15);
        }

        return Horse.ActiveSelf;
    }
}
