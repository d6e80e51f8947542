/*
 * Drives the player through keys, clicks, jumps and recorded tracks, and compares the place
 * reached with distances in metres from Middle, where X is east and Z is north. Most of the setup
 * is in Begin, which builds a container with the location module, waits until the land is loaded
 * and reports the start of the game. Hold then presses keys for a span of game time, and
 * AssertPlace reads the module. Tests of path search and map failures step a Walker directly
 * instead, without a container. Loading runs on other threads, so these tests poll until a state
 * is reached. Scopes begun in one test share the preferences file in its folder.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Geo;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

/// <summary>Tests the complete path from the player's keys to the avatar's targets, on an empty map.</summary>
public sealed class WalkingTests : IDisposable
{
    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(48.2, 16.37);

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly FlatMap map = new(Middle);

    [Fact]
    public void Keys_move_the_player_at_three_speeds()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        var module = scope.Resolve<LocationModule>();
        // Plain walking covers 3 m/s, so 10 s give 30 m. With Shift it is 1.4 m/s, or 14 m in 10
        // s, and with Space 10 m/s, so 12 s southwards lead from 30 to -90.
        Hold(10, Key.W);
        AssertPlace(module, 0, 30);
        Assert.Equal(0, module.PlayerHeading);
        Hold(10, Key.D, Key.LeftShift);
        AssertPlace(module, 14, 30);
        Assert.Equal(90, module.PlayerHeading, 0.1f);

        var analyzer = scope.Resolve<LocationDataAnalyzer>();
        // The avatar's target does not match the player's place exactly, hence the wide tolerance
        // of 3 m.
        Assert.Equal(14, analyzer.MostRecentTargetPosition.X, 3f);
        Assert.False(scope.Resolve<ISpeedReminder>().IsShown);

        Hold(12, Key.S, Key.Space);
        AssertPlace(module, 14, -90);
        Assert.True(scope.Resolve<ISpeedReminder>().IsShown, "36 km/h is a drive.");
    }

    [Fact]
    public void Walking_follows_the_places_of_the_keys()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        var module = scope.Resolve<LocationModule>();
        Hold(10, Key.Up);
        AssertPlace(module, 0, 30);

        // A layout that has O at the place of S, and W elsewhere.
        var input = game.Host.Input;
        // The key reports O but lies where S is, and the place decides: 1 + 199 frames of 0.05 s
        // are 10 s, which take the player from 30 back to 0.
        input.PressKey(Key.O, place: Key.S);
        game.Frames(1, 0.05);
        Assert.False(input.IsPressed(Key.O), "It would open the settings.");
        game.Frames(199, 0.05);
        input.ReleaseKey(Key.S);
        // This key reports W but lies where Z is. If the letter counted, the player would end at
        // 30 again.
        input.PressKey(Key.W, place: Key.Z);
        game.Frames(200, 0.05);
        AssertPlace(module, 0, 0);
    }

    [Fact]
    public void Keys_do_not_move_the_player_behind_a_window_or_panel()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        var module = scope.Resolve<LocationModule>();
        scope.Signals.Fire(new WindowOpeningSignal(new WeatherDetailsWindowData()));
        Hold(3, Key.W);
        // The window is closed before the map is switched off, so that the second attempt is
        // blocked by the map alone.
        scope.Signals.Fire(new AllWindowsClosedSignal());
        scope.Signals.Fire(new MapToggled(IsOn: false));
        Hold(3, Key.W, Key.Space);
        AssertPlace(module, 0, 0);
        scope.Signals.Fire(new MapToggled(IsOn: true));
        // The full 30 m show that nothing of the blocked key presses was stored up or still holds
        // the player back.
        Hold(10, Key.W);
        AssertPlace(module, 0, 30);
    }

    [Fact]
    public void Readings_are_sent_every_second_and_at_the_end()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        var places = new List<LocationData>();
        scope.Resolve<ILocationProvider>().LocationUpdated += data =>
        {
            // Readings that repeat the last place are dropped, so the count below is about
            // movement and not about the time spent standing.
            if (places.Count == 0 || !places[^1].IsSamePlace(data))
                places.Add(data);
        };
        Hold(10.5f, Key.W);
        // The pause without keys gives the last reading time to arrive. Walking 10.5 s at 3 m/s
        // ends at 31.5 m, a place between two full seconds, so it is reached only if the end is
        // sent too.
        Hold(3);
        Assert.InRange(places.Count, 11, 14);
        Assert.Equal(31.5, Middle.DistanceTo(places[^1].Place), 0.4);
    }

    [Fact]
    public void Path_is_straight_if_the_map_cannot_be_read()
    {
        var broken = new BrokenMap();
        var complaints = 0;
        var walker = new Walker(broken);
        var goal = new TangentPlane(Middle).ToLatLng(40, 0);
        // The log is shared by the whole process and may be written from other threads, hence the
        // interlocked counter and the volatile read.
        Log.Written += Count;

        walker.PlaceAt(Middle);
        // Both conditions are needed: the walker has to arrive, and the failures of the land and
        // of the way must both have been logged. After the limit the result is false.
        var hasArrived = SpinWait.SpinUntil(() =>
        {
            // Clicking again and again does not restart the search.
            walker.WalkTo(goal);
            walker.Step(default, 10);
            return walker.Place.DistanceTo(goal) < 0.1 && Volatile.Read(ref complaints) >= 2;
        }, TestWait.Limit);

        // The handler is removed before the assertion, so that a failure does not leave it
        // attached for other tests.
        Log.Written -= Count;
        Assert.True(hasArrived, $"At {walker.Place}, with {complaints} complaints for the land and the way.");

        // Exceptions are compared by reference here, so the entries of other tests and other
        // faults are not counted.
        void Count(LogEntry entry) => Interlocked.Add(ref complaints, entry.Exception == broken.Fault ? 1 : 0);
    }

    [Fact]
    public void Land_is_looked_for_again_soon_after_the_map_was_cut_off()
    {
        var map = new BrokenMap();
        var walker = new Walker(map);
        walker.PlaceAt(Middle);
        walker.Step(default, 0);
        // The map may work only after a load has really failed, or the test would not show a
        // second attempt.
        TestWait.Until(() => map.Complaints > 0);
        map.Works = true;

        // To and fro, never far.
        var ahead = Vector2.UnitX;
        // The assignment turns the direction round at each step, so two steps cancel out. The
        // walker stays around Middle, and the land cannot become ready just because new ground was
        // entered.
        TestWait.Until(() => walker.IsTerrainReady, () => walker.Step(ahead = -ahead, 15));
    }

    [Fact]
    public void Dismissed_driving_warning_is_not_repeated_during_the_drive()
    {
        using var scope = Begin(new LocationSettings { Start = Middle, RidingSpeed = 30 });
        var warnings = new List<ShowWindow>();
        scope.Signals.Subscribe<ShowWindow>(warnings.Add);
        Hold(30, Key.W, Key.Space);
        Assert.True(scope.Resolve<ISpeedReminder>().IsShown);
        // Assert.Single also proves that the first drive has given exactly one warning, whose
        // content is then dropped as if the player had closed it.
        scope.Signals.Fire(new WindowDropped(Assert.Single(warnings).Content!));
        Assert.False(scope.Resolve<ISpeedReminder>().IsShown);

        // Hold lets go of the keys for just 0.0002 s of game time between the two calls, so this
        // is still the same drive.
        Hold(30, Key.W, Key.Space);

        Assert.Single(warnings);
    }

    [Fact]
    public void Jump_moves_the_avatar_without_a_driving_warning()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        Hold(5, Key.W);
        scope.Resolve<WalkerControls>().JumpTo(new TangentPlane(Middle).ToLatLng(5000, 0));
        // The time after the jump lets the averaged position settle. If the 5 km were counted as a
        // movement, the speed would be far beyond that of a drive.
        Hold(30, Key.W);
        Assert.Equal(5000, scope.Resolve<LocationDataAnalyzer>().AverageTargetPosition.X, 1f);
        Assert.False(scope.Resolve<ISpeedReminder>().IsShown);
    }

    [Fact]
    public void Jump_over_a_long_distance_restarts_the_game_there()
    {
        var tokyo = S2LatLng.FromDegrees(35.68, 139.76);
        using (var scope = Begin(new LocationSettings { Start = Middle }))
        {
            Hold(0.1f);
            var restarts = 0;
            scope.Signals.Subscribe<ResetGame>(() => restarts++);
            scope.Resolve<WalkerControls>().JumpTo(tokyo);
            // The signal is only counted here. The test carries out the restart itself, by closing
            // this scope and beginning another.
            Assert.Equal(1, restarts);
            scope.Resolve<GameSession>().Sessions = 1;
        }

        // The settings still name Middle, so arriving in Tokyo shows that the target of the jump
        // was kept and wins over them.
        using var next = Begin(new LocationSettings { Start = Middle });
        Hold(0.1f);
        Assert.InRange(next.Resolve<LocationModule>().PlayerLocation.DistanceTo(tokyo), 0, 1);
    }

    [Fact]
    public void Recorded_track_is_played_until_a_key_is_pressed()
    {
        var plane = new TangentPlane(Middle);
        // The provider gives no readings, so the track holds just the 21 records added below: one
        // per second, each 2 m further east.
        var track = new GpsDataTracking(new Nowhere(), new DataFolder(folder.Path), TimeProvider.System);
        for (var second = 0; second <= 20; second++)
        {
            var place = plane.ToLatLng(second * 2, 0);
            track.UpdateGpsData(new(1000 + second, place.LatDegrees, place.LngDegrees));
        }

        using var scope = Begin(new LocationSettings { Start = Middle, TrackFile = track.SaveGpsDataRecordsToFileAsJson() });
        Hold(10);
        var module = scope.Resolve<LocationModule>();
        // After 10 of the track's 20 seconds the player is 20 m east.
        Assert.Equal(20, module.PlayerWorldSpaceLocation.X, 3f);
        Hold(5, Key.W);
        // Had the track gone on, X would have grown by another 10 m. Instead the key alone moves
        // the player, 5 s at 3 m/s northwards.
        Assert.Equal(20, module.PlayerWorldSpaceLocation.X, 3f);
        Assert.Equal(15, module.PlayerWorldSpaceLocation.Z, 1f);
    }

    [Fact]
    public void Recording_keeps_the_latest_readings()
    {
        // With room for two records, the first of three is dropped and the rest keep their order.
        var track = new GpsDataTracking(new Nowhere(), new DataFolder(folder.Path)) { DebugTrackingRecordsCount = 2 };
        for (var i = 1; i <= 3; i++)
            track.UpdateGpsData(new(i, i, -i));
        var text = File.ReadAllText(track.SaveGpsDataRecordsToFileAsJson());
        Assert.Equal("""{"Records":[{"TimeStamp":2,"Latitude":2,"Longitude":-2},{"TimeStamp":3,"Latitude":3,"Longitude":-3}]}""", text);
    }

    [Fact]
    public void Avatar_starts_within_half_a_second()
    {
        using var scope = Begin(new LocationSettings { Start = Middle });
        // The avatar comes to rest first, so that the movement measured below is due to the key.
        Hold(3);

        game.Host.Input.PressKey(Key.W);
        game.Frames(30);

        Assert.True(scope.Resolve<LocationDataAnalyzer>().MostRecentTargetPosition.Z > 0.3f);
    }

    [Fact]
    public void Houses_stop_the_player_and_a_click_finds_a_path_around_them()
    {
        // The house reaches from 10 m west to 10 m east and from 5 m to 15 m north, right across
        // the way.
        using var scope = Begin(new LocationSettings { Start = Middle }, new DrawnMap(Middle) { Houses = [DrawnMap.Block(-10, 5, 10, 15)] });
        var module = scope.Resolve<LocationModule>();
        var walker = scope.Resolve<Walker>();

        Hold(10, Key.W);
        // The player stops 0.1 m in front of the wall at 5 m, although 10 s would be enough for 30
        // m.
        AssertPlace(module, 0, 4.9f);

        walker.WalkTo(new TangentPlane(Middle).ToLatLng(0, 20));
        Until(() => walker.IsTerrainReady);
        Hold(5);
        // The goal is straight behind the house, so being about 10 m to the side after 5 s proves
        // the detour round a corner. Either side is accepted.
        Assert.InRange(MathF.Abs(module.PlayerWorldSpaceLocation.X), 9, 14);
        Hold(20);
        AssertPlace(module, 0, 20);
    }

    [Fact]
    public void Second_click_leads_on_where_a_difficult_path_has_ended_too_early()
    {
        // The river crosses the way 400 m north of the start and runs 2 km to both sides. The one
        // bridge is 250 m to the east, so a path has to lead well away from the straight line.
        var walker = new Walker(new DrawnMap(Middle)
        {
            Rivers = [new(1, [new(-2000, 400), new(2000, 400)], 30)],
            Roads = [new(3, RoadUsage.Road, [new(250, 360), new(250, 440)], IsBridge: true)],
        });
        var goal = new TangentPlane(Middle).ToLatLng(0, 950);
        walker.PlaceAt(Middle);

        Run();
        // The first path ends early, between 100 m and 800 m before the goal. The same click, made
        // from there, has to lead to the end.
        Assert.InRange(walker.Place.DistanceTo(goal), 100, 800);
        Run();
        Assert.InRange(walker.Place.DistanceTo(goal), 0, 1);

        void Run()
        {
            walker.WalkTo(goal);
            TestWait.Until(() =>
            {
                walker.Step(default, 10);
                // An empty way means the end of the walk only when the land is ready too, so both
                // are checked after each step.
                return walker.IsTerrainReady && !walker.Way.Any();
            });
        }
    }

    /// <summary>
    /// The house covers 10 m around Middle and the street runs 30 m north. Starts at 0, inside the
    /// house, and at 20 are moved to the street. The one at 29 is close enough to stay, and at -400
    /// the street is 430 m away, too far to be used.
    /// </summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(20, 30)]
    [InlineData(29, 29)]
    [InlineData(-400, -400)]
    public void Chosen_start_position_is_moved_to_the_nearest_street(float north, float begins)
    {
        var town = new DrawnMap(Middle) { Houses = [DrawnMap.Block(-10, -10, 10, 10)], Roads = [new(2, RoadUsage.Road, [new(-50, 30), new(50, 30)])] };

        using var scope = Begin(new LocationSettings { Start = new TangentPlane(Middle).ToLatLng(0, north) }, town);

        AssertPlace(scope.Resolve<LocationModule>(), 0, begins);
    }

    [Fact]
    public void Recorded_track_starts_at_its_first_valid_position()
    {
        // A latitude of 91 is outside the range of -90 to 90, so the first record is skipped. The
        // second wins over the start position in the settings.
        File.WriteAllText(folder.File("walk.json"), """{"Records":[{"TimeStamp":1,"Latitude":91,"Longitude":0},{"TimeStamp":2,"Latitude":-33.9,"Longitude":18.4}]}""");

        using var scope = Begin(new LocationSettings { Start = Middle, TrackFile = folder.File("walk.json") });

        Assert.InRange(scope.Resolve<LocationModule>().PlayerLocation.DistanceTo(S2LatLng.FromDegrees(-33.9, 18.4)), 0, 0.1);
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// Builds a running game. The bindings come before Complete, the module is initialized after
    /// it, and OnGameStarted follows once the land is ready, so that a test can press keys at once.
    /// Without a map given, an empty DrawnMap is used.
    /// </summary>
    private Container Begin(LocationSettings settings, IMapSource? streets = null)
    {
        var scope = new Container();
        scope.BindInstance<IMapModule>(map);
        scope.BindInstance<ICameraSource>(new FixedCamera { CurrentCamera = new SceneObject("Camera").Add(new Camera()) });
        scope.BindInstance(Stub.Of<IInputController>());
        scope.BindInstance(Stub.Of<IDistanceTraveledAnalyticsEventLogic>());
        scope.BindInstance(new PopupTemplateReferenceKeeper(_ => null!));
        // The clock is read at each call, so the server's time advances with the frames.
        scope.BindInstance<ISyncedTimeSource>(new ManualServerTime(() => game.Host.Clock.UtcNow));
        scope.BindInstance(WorldFakes.EverythingAllowed(scope.Signals));
        // The same file is used by each scope of a test, which lets a second Begin act as a
        // restart.
        scope.BindInstance<IPersistentDataController>(new DevicePrefsDataController(new Preferences(folder.File("preferences.json"))));
        scope.BindInstance(GameSession.Of(game.Host));
        scope.Bind<SynchronizationStatus>();
        scope.Bind<PlayerStates>();
        scope.Bind<IGameConfigData, GameConfigData>();
        scope.Install(new LocationModuleInstaller(settings, streets ?? new DrawnMap(Middle)));
        scope.BindInstance(new DataFolder(folder.Path));
        scope.Complete();
        scope.Resolve<LocationModule>().InitializeModule();
        Until(() => scope.Resolve<LocationModule>().Initialized && scope.Resolve<Walker>().IsTerrainReady);
        scope.Signals.Fire(new OnGameStarted());
        return scope;
    }

    /// <summary>Waits for other threads without advancing the game's time.</summary>
    private void Until(Func<bool> happened) => TestWait.Until(happened, () => game.Frame(0));

    /// <summary>
    /// Holds the keys for the given game time in frames of 0.05 s, so 10.5 s are 210 frames.
    /// Without keys it just lets time pass.
    /// </summary>
    private void Hold(float seconds, params Key[] keys)
    {
        foreach (var key in keys)
            game.Host.Input.PressKey(key);
        game.Frames((int)MathF.Round(seconds * 20), 0.05);
        foreach (var key in keys)
            game.Host.Input.ReleaseKey(key);
        // These frames let the release be noticed while hardly moving the player: at 10 m/s,
        // 0.0002 s are 2 mm.
        game.Frames(2, 0.0001);
    }

    private static void AssertPlace(LocationModule module, float east, float north)
    {
        Assert.Equal(east, module.PlayerWorldSpaceLocation.X, 0.3f);
        Assert.Equal(north, module.PlayerWorldSpaceLocation.Z, 0.3f);
    }

    /// <summary>
    /// A source without readings: handlers are discarded and the callback for the first reading is
    /// not called.
    /// </summary>
    private sealed class Nowhere : ILocationProvider
    {
        public event Action<LocationData>? LocationUpdated
        {
            add { }
            remove { }
        }

        public event Action<float>? HeadingUpdated
        {
            add { }
            remove { }
        }

        public bool IsStopped => true;

        public void Start()
        {
        }

        public void Stop()
        {
        }

        public void GetInitialReading(Action<LocationData> onReading)
        {
        }

        public void Update()
        {
        }
    }

    private sealed class BrokenMap : IMapSource
    {
        /// <summary>
        /// One instance is thrown each time, which lets a test recognize it in the log by
        /// reference.
        /// </summary>
        public IOException Fault { get; } = new("Unreadable, by intent.");

        public bool Works { get; set; }

        public int Complaints { get; private set; }

        /// <summary>
        /// Fails and counts the attempt until Works is set, then returns empty land.
        /// </summary>
        public MapTile Load(S2CellId cell)
        {
            if (Works)
                return MapTile.Empty(cell);
            Complaints++;
            throw Fault;
        }
    }
}
