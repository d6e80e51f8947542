/*
 * Drives a LocationModule with readings set by hand and checks the player's position, the map
 * cells and the targets handed to the analyzer. The constructor initializes the module, which
 * leaves a callback in Readings.First; a test must call it before the module has a position. After
 * that a test sets Latest and calls Tick to deliver a new reading. Signals on the shared bus stand
 * for changes of player state and application focus, and the field now is the server clock.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Geo;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

public sealed class LocationModuleTests : IDisposable
{
    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(52.2, 21);

    private readonly TestGame game = new();
    private readonly FlatMap map = new(Middle);
    private readonly SignalBus signalBus = new();
    private readonly Readings readings = new();
    private readonly SynchronizationStatus status = new();
    private readonly LocationDataAnalyzer analyzer;
    private readonly LocationModule module;
    /// <summary>
    /// The module gets a function that reads this field, so a test can change the clock after
    /// construction.
    /// </summary>
    private DateTimeOffset now = DateTimeOffset.FromUnixTimeSeconds(1000);

    public LocationModuleTests()
    {
        analyzer = new LocationDataAnalyzer(map, new StillOrMoving());
        module = new LocationModule(
            readings, map, analyzer, status, WorldFakes.EverythingAllowed(signalBus), signalBus, new ManualServerTime(() => now),
            Stub.Of<IDistanceTraveledAnalyticsEventLogic>());
        module.InitializeModule();
    }

    [Fact]
    public void Start_waits_for_the_first_reading()
    {
        Assert.False(module.Initialized);
        readings.First!(new(0, 52.2, 21));
        Assert.True(module.Initialized);
        Assert.True(status.MapSynced);
        Assert.Equal(S2CellId.FromLatLng(Middle).ParentForLevel(14).Id, module.GetPlayerS2CellId(14));

        // The result holds the player's cell and its eight neighbours, with the player's own cell
        // last.
        var cells = module.GetPlayerCellAndNeighborsIds(14);
        Assert.Equal(9, cells.Distinct().Count());
        Assert.Equal(module.GetPlayerS2CellId(14), cells[^1]);
        Assert.Equal(module.GetPlayerS2CellId(13), module.GetQuestCellID(module.PlayerWorldSpaceLocation));
    }

    /// <summary>
    /// The cases cover a value that is not a number, an infinite one, a latitude beyond 90 and a
    /// longitude beyond 180 degrees.
    /// </summary>
    [Theory]
    [InlineData(double.NaN, 21)]
    [InlineData(52, double.PositiveInfinity)]
    [InlineData(91, 21)]
    [InlineData(52, 181)]
    public void Invalid_reading_is_ignored(double lat, double lng)
    {
        readings.First!(new(0, 52.2, 21));
        readings.Latest = new(1, lat, lng);
        module.Tick();
        Assert.Equal(Middle, module.PlayerLocation);
    }

    /// <summary>
    /// The reading at 990 is older than the first one at 1000. It is dropped while the clock shows
    /// 1000, but taken once the clock itself has gone back to 990.
    /// </summary>
    [Theory]
    [InlineData(1000, false)]
    [InlineData(990, true)]
    public void Older_reading_is_ignored_unless_the_clock_was_changed(int clock, bool isTaken)
    {
        readings.First!(new(1000, 52.2, 21));
        now = DateTimeOffset.FromUnixTimeSeconds(clock);
        readings.Latest = new(990, 52.3, 21);
        module.Tick();
        Assert.Equal(isTaken, module.PlayerLocation != Middle);
    }

    [Fact]
    public void Avatar_jumps_to_the_current_position_after_an_encounter()
    {
        readings.First!(new(0, 52.2, 21));
        readings.Latest = new(1, 52.201, 21);
        module.Tick();
        signalBus.Fire(new PlayerStateChangedSignal(PlayerState.GUIPanel, PlayerState.Map));
        // A thousandth of a degree of latitude is about 111.2 m. Closing a panel keeps the
        // smoothing, so the target is halfway between 0 and 111.2; returning from Enviro skips it.
        Assert.Equal(111.2f / 2, analyzer.AverageTargetPosition.Z, 0.5f);
        signalBus.Fire(new PlayerStateChangedSignal(PlayerState.Enviro, PlayerState.Map));
        Assert.Equal(111.2f, analyzer.AverageTargetPosition.Z, 0.5f);
    }

    [Fact]
    public void Avatar_jumps_once_after_the_game_was_suspended()
    {
        readings.First!(new(0, 52.2, 21));
        signalBus.Fire(new ApplicationFocus(false));
        signalBus.Fire(new ApplicationFocus(true));
        readings.Latest = new(1, 52.201, 21);
        // Right after the return, the new reading neither enters the buffer nor moves the target.
        // The jump comes during the following 1.2 s of frames.
        module.Tick();
        Assert.Equal(0, analyzer.BufferFill);
        Assert.Equal(0, analyzer.AverageTargetPosition.Z, 0.5f);

        game.Frames(12, 0.1);
        Assert.Equal(111.2f, analyzer.AverageTargetPosition.Z, 0.5f);
        readings.Latest = new(2, 52.2011, 21);
        module.Tick();
        // A fill of 0.5 means that this reading was buffered as usual, so the jump did not repeat.
        Assert.Equal(0.5f, analyzer.BufferFill);
    }

    public void Dispose() => game.Dispose();

    private sealed class Readings : ILocationProvider
    {
        public event Action<LocationData>? LocationUpdated;

        public event Action<float>? HeadingUpdated;

        /// <summary>
        /// Null until the module asks for its initial reading. Calling it plays the arrival of that
        /// reading at a moment the test chooses.
        /// </summary>
        public Action<LocationData>? First { get; private set; }

        public LocationData Latest { get; set; } = new(0, 52.2, 21);

        public bool IsStopped { get; private set; }

        public void Start() => IsStopped = false;

        public void Stop() => IsStopped = true;

        public void GetInitialReading(Action<LocationData> onReading) => First = onReading;

        public void Update()
        {
            HeadingUpdated?.Invoke(90);
            LocationUpdated?.Invoke(Latest);
        }
    }
}
