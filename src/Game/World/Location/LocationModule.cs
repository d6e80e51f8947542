/*
 * Turns the provider's readings into the player's coordinates, cell and heading, and feeds
 * accepted positions to the analyzer. InitializeModule subscribes to the provider before it asks
 * for permission; then the provider starts, and its initial reading completes the initialization.
 * From then on Tick requests readings, which arrive in OnLocationUpdated, where repeated, invalid
 * and late ones are dropped. Losing the focus holds positions back from the analyzer until the
 * avatar has been moved directly after the return.
 */
using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Geo;
using MorvaneWorld.Player;

namespace MorvaneWorld.World;

/// <summary>Tracks the player's geographic position and map cell, and moves the avatar accordingly.</summary>
public sealed class LocationModule(
    ILocationProvider locationProvider,
    IMapModule mapModule,
    LocationDataAnalyzer locationDataAnalyzer,
    SynchronizationStatus synchronizationStatus,
    LocationPermissionHandler permissions,
    SignalBus signalBus,
    ISyncedTimeSource time,
    IDistanceTraveledAnalyticsEventLogic distanceTraveled)
    : IHiddenWithMap, IPlayerCells, ITickable
{
    private const float FromBackgroundPositionUpdateDelay = 1;
    private const int QuestCellLevel = 13;

    /// <summary>
    /// Taken from the exact position, so the larger cell of a requested level is derived from it as
    /// a parent.
    /// </summary>
    private S2CellId playerS2Cell;
    private Routine? fromBackground;
    /// <summary>
    /// Time stamp of the last accepted reading, in seconds. If it is 1000, a reading stamped 990 is
    /// dropped while the clock shows 1005, but accepted if the clock shows 995; the field then goes
    /// back to 990.
    /// </summary>
    private long newestReading;
    /// <summary>
    /// While this is set, readings still change the location and cell but do not reach the
    /// analyzer.
    /// </summary>
    private bool updatePositionAfterComingFromBackground;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.LocationModule;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/LOCATION_MODULE";

    /// <summary>While true, position readings are not requested.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>True after the first reading.</summary>
    public bool LocationInitialized { get; private set; }

    /// <summary>Compass heading in degrees.</summary>
    public float PlayerHeading { get; private set; }

    public S2LatLng PlayerLocation { get; private set; }

    public Vector3 PlayerWorldSpaceLocation => CoordsToWorldSpace(PlayerLocation);

    public void InitializeModule()
    {
        LocationInitialized = false;
        signalBus.Subscribe<PlayerStateChangedSignal>(OnPlayerStateChanged);
        locationProvider.LocationUpdated += OnLocationUpdated;
        locationProvider.HeadingUpdated += heading => PlayerHeading = heading;
        permissions.GetPermission(() =>
        {
            locationProvider.Start();
            locationProvider.GetInitialReading(OnInitialReadingFinish);
        });
    }

    public void Hide() => locationProvider.Stop();

    public void Resume() => locationProvider.Start();

    public void TogglePause(bool pause) => IsPaused = pause;

    public void Tick()
    {
        // Initialized stays false until the initial reading, so that one has to come from
        // GetInitialReading and not from here.
        if (Initialized && mapModule.Initialized && !IsPaused)
            locationProvider.Update();
    }

    public ulong GetPlayerS2CellId(int level) => playerS2Cell.ParentForLevel(level).Id;

    /// <summary>Returns the cells around the player, followed by the player's own cell.</summary>
    public IReadOnlyList<ulong> GetPlayerCellAndNeighborsIds(int level)
    {
        var cells = new List<S2CellId>(9);
        playerS2Cell.GetAllNeighbors(level, cells);
        cells.Add(playerS2Cell.ParentForLevel(level));
        return cells.ConvertAll(cell => cell.Id);
    }

    /// <summary>Quests use larger cells.</summary>
    public ulong GetQuestCellID(Vector3 position) =>
        S2CellId.FromLatLng(WorldSpaceToCoords(position)).ParentForLevel(QuestCellLevel).Id;

    /// <summary>
    /// The conversions need MapsService, which can be null; the signal handlers below check it
    /// before they move the avatar.
    /// </summary>
    public Vector3 CoordsToWorldSpace(S2LatLng place) => mapModule.MapsService!.FromLatLngToVector3(place);

    public Vector3 CoordsToWorldSpace(double lat, double lng) => CoordsToWorldSpace(S2LatLng.FromDegrees(lat, lng));

    public S2LatLng WorldSpaceToCoords(Vector3 position) => mapModule.MapsService!.FromVector3ToLatLng(position);

    private void OnInitialReadingFinish(LocationData data)
    {
        // If the event has already delivered this reading, it is dropped here as a repetition, and
        // the initialization still completes.
        OnLocationUpdated(data);
        synchronizationStatus.MapSynced = true;
        Initialized = true;
        signalBus.Subscribe<ApplicationFocus>(OnApplicationFocus);
    }

    private void OnLocationUpdated(LocationData data)
    {
        var place = data.Place;
        // The first reading passes even if it equals the initial value of PlayerLocation, because
        // LocationInitialized is still false.
        if (place == PlayerLocation && LocationInitialized || !place.IsValid || IsLate(data))
            return;
        newestReading = data.TimeStamp;
        PlayerLocation = place;
        LocationInitialized = true;
        playerS2Cell = S2CellId.FromLatLng(place);
        // Without a map the position is still stored, and only the analyzer is left out.
        if (mapModule.Initialized && !updatePositionAfterComingFromBackground)
            locationDataAnalyzer.AddEntry(data);
        distanceTraveled.OnLocationUpdated(place);
    }

    /// <summary>Whether a newer reading has already arrived. Not if the clock has been set back since.</summary>
    private bool IsLate(LocationData data) => data.TimeStamp < newestReading && time.LinuxSeconds >= newestReading;

    private void OnPlayerStateChanged(PlayerStateChangedSignal change)
    {
        // After an encounter or cutscene the avatar is put at the current position at once. A
        // return to the map from other states leaves the smoothing alone.
        if (change is { NewState: PlayerState.Map, OldState: PlayerState.Enviro or PlayerState.Cutscene } && mapModule.MapsService != null)
            locationDataAnalyzer.SetTargetPositionWithoutSmoothing(PlayerLocation);
    }

    /// <summary>After the game was in the background, the avatar is moved directly to the new position instead of walking there.</summary>
    private void OnApplicationFocus(ApplicationFocus focus)
    {
        if (mapModule.MapsService == null)
            return;
        if (!focus.Value)
        {
            locationDataAnalyzer.SetTargetPositionWithoutSmoothing(PlayerLocation);
            updatePositionAfterComingFromBackground = true;
            return;
        }

        // The flag remains set until the routine started in this callback has finished, so
        // positions are held back while the permission is pending.
        permissions.GetPermission(() =>
        {
            // If the focus returns again during the delay, the wait starts anew, and the earlier
            // routine cannot clear the flag too soon.
            fromBackground?.Stop();
            fromBackground = RoutineRunner.PlayRoutine(ReturnFromBackground());
        });
    }

    private IEnumerator ReturnFromBackground()
    {
        // Readings that arrive during this second update PlayerLocation only, and the avatar then
        // jumps to the latest one. The flag is cleared after the jump, so that the analyzer
        // continues from the new position.
        yield return Wait.Seconds(FromBackgroundPositionUpdateDelay);
        locationDataAnalyzer.SetTargetPositionWithoutSmoothing(PlayerLocation);
        updatePositionAfterComingFromBackground = false;
        fromBackground = null;
    }
}
