/*
 * Scatters footprints where the camera's centre ray meets the found plane, and lays a trail from
 * the player to an actor once it spawns. The signals subscribed in Construct set the state: the
 * plane, the sprites and whether the actor has footprints of its own. OnUpdate then tries to add
 * one scattered print per frame and moves faded prints from the list to the pool, from which Spawn
 * takes them again. The spawn of the actor ends the scattering, fades the scattered prints out and
 * starts the trail.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>Shows the monster's footprints where the player looks at the floor. When the monster is placed, a trail leads to it.</summary>
public sealed class FootprintsController : Component
{
    private const float FOOTPRINT_MIN_DISTANCE = 0.2f;
    private const float WHITE_FP_MIN_DISSOLVE_TIME = 0.7f;
    private const float FOOTPRINT_MAX_DISSOLVE_TIME = 1.5f;
    /// <summary>
    /// Serves both as the spacing of the trail's prints and as the radius by which each one is
    /// randomly moved.
    /// </summary>
    private const float FP_PATH_POSITION_CIRCLE = 0.2f;
    private const float FP_PATH_DELAY = 0.1f;
    private const float FP_PATH_LIVE_TIME = 1.5f;
    private const float FP_PATH_SPAWN_TIME = 0.2f;
    private const float FP_PATH_DISSOLVE_TIME = 1;
    private const float ScatterRadius = 0.5f;
    private const float ScatterSpawnTime = 0.5f;

    private readonly List<ARFootprint> footprints = [];
    private readonly Stack<ARFootprint> pool = new();
    [Inject] private IArDevice device = null!;
    [Inject] private AtlasedSpriteLinkFactory links = null!;
    private FootprintSprites? sprites;
    private TrackedPlane? plane;
    private bool hasOwnFootprint;
    private bool isReady;
    private bool isCharacterSpawned;

    public required Camera Camera { get; init; }

    public required TrackedPlaneViews PlaneViews { get; init; }

    public required Template FootprintPrefab { get; init; }

    /// <summary>Used for actors without footprints, and for missing values of an actor's footprints.</summary>
    public required Footprint DefaultFootprint { get; init; }

    public IReadOnlyList<ARFootprint> Footprints => footprints;

    private static Chance Chance => Host.Current.Chance;

    protected override void OnUpdate()
    {
        FootprintRaycast();
        // Runs backwards because RemoveAt shifts the later entries, which have then already been
        // checked.
        for (var i = footprints.Count - 1; i >= 0; i--)
        {
            if (!footprints[i].IsFaded)
                continue;
            footprints[i].Object.ActiveSelf = false;
            pool.Push(footprints[i]);
            footprints.RemoveAt(i);
        }
    }

    protected override void OnDestroyed() => OnCleanUpFootprints();

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<SetupFootprintsSignal>(setup => OnSetupFootprints(setup.Footprint));
        signalBus.Subscribe<CleanUpFootprintsSignal>(OnCleanUpFootprints);
        signalBus.Subscribe<StartDetectionSignal>(() => isReady = true);
        // Keeps the plane, so prints still scatter on the selected one; only its replacement by
        // newly found planes stops.
        signalBus.Subscribe<SelectedPlaneSignal>(() => isReady = false);
        signalBus.Subscribe<ResetDetectionSignal>(() =>
        {
            isReady = false;
            plane = null;
        });
        signalBus.Subscribe<PlaneFoundSignal>(found => OnPlaneFound(found.FoundPlane));
        signalBus.Subscribe<EnviroActorSpawned>(OnEnviroActorSpawned);
    }

    private void OnPlaneFound(TrackedPlane? found)
    {
        if (!isReady || found is null)
            return;
        // The old plane is reset before the new one is marked, so a plane that is reported twice
        // still ends with the found material.
        if (plane is not null)
            PlaneViews.ViewOf(plane).SharedMaterial = PlaneViews.BasicPlaneMaterial;
        plane = found;
        PlaneViews.ViewOf(plane).SharedMaterial = PlaneViews.FoundPlaneMaterial;
    }

    private void OnSetupFootprints(Footprint? own)
    {
        // Without own footprints nothing is scattered, but the trail is still laid, with the
        // default sprites.
        hasOwnFootprint = own is not null;
        var footprint = new Footprint(
            own is { BasicName.Length: > 0 } ? own.BasicName : DefaultFootprint.BasicName,
            own is { ActiveName.Length: > 0 } ? own.ActiveName : DefaultFootprint.ActiveName,
            own is null || own.Scale == Vector3.Zero ? Vector3.One : own.Scale);
        // Compared after the gaps are filled, so that a change which makes no visible difference
        // does not reload the sprites.
        if (footprint == sprites?.Footprint)
            return;
        sprites?.Dispose();
        // The callback below reads this field. Cleared first, it cannot hand out disposed sprites
        // if it is called during construction.
        sprites = null;
        sprites = new(footprint, links, () => footprints.ForEach(UpdateSprites));
        footprints.ForEach(UpdateSprites);
    }

    private void OnCleanUpFootprints()
    {
        sprites?.Dispose();
        sprites = null;
        plane = null;
        // With sprites now null, this takes the images off the visible prints but leaves the
        // prints in the list.
        footprints.ForEach(UpdateSprites);
    }

    private void UpdateSprites(ARFootprint print) =>
        print.SetFootprint(sprites?.Basic, sprites?.Active, sprites?.Footprint.Scale ?? Vector3.One);

    private void FootprintRaycast()
    {
        if (plane is null || isCharacterSpawned || !hasOwnFootprint)
            return;
        if (device.Raycast(new(Camera.Transform.Position, Camera.Transform.Forward)) is not { } hit || hit.Plane != plane)
            return;
        // A random point near the hit is tried each frame and dropped if any listed print is
        // closer than 0.2. A steady view thus fills its surroundings gradually, up to a limited
        // density.
        var point = hit.Point + InCircle(ScatterRadius);
        foreach (var print in footprints)
        {
            if (Vector3.Distance(print.Transform.Position, point) < FOOTPRINT_MIN_DISTANCE)
                return;
        }

        Spawn(point, isActive: false, ScatterSpawnTime, delay: 0);
    }

    /// <summary>Lays the trail from the player to the actor.</summary>
    private void OnEnviroActorSpawned(EnviroActorSpawned spawned)
    {
        if (isCharacterSpawned)
            return;
        isCharacterSpawned = true;
        var actor = spawned.SpawnPosition;
        foreach (var scattered in footprints)
            scattered.FadeOut(0, Chance.Range(WHITE_FP_MIN_DISSOLVE_TIME, FOOTPRINT_MAX_DISSOLVE_TIME));

        var floor = plane?.Position.Y ?? actor.Y;
        var start = Camera.Transform.Position with { Y = floor };
        // A distance of 2 gives 10 steps: the first print lies a tenth of the way along, the last
        // at the actor. Below 0.1 the result is 0, so the loop and its division by steps are
        // skipped.
        var steps = (int)MathF.Round(Vector3.Distance(start, actor) / FP_PATH_POSITION_CIRCLE);
        for (var i = 0; i < steps; i++)
        {
            var point = Vector3.Lerp(start, actor, (i + 1f) / steps) with { Y = floor } + InCircle(FP_PATH_POSITION_CIRCLE);
            // Both times grow by 0.1 per print, so the trail runs towards the actor. For i = 3 the
            // spawn delay is 0.3 and the fade gets 1.8.
            Spawn(point, isActive: true, FP_PATH_SPAWN_TIME, i * FP_PATH_DELAY)
                .FadeOut(FP_PATH_DISSOLVE_TIME, i * FP_PATH_DELAY + FP_PATH_LIVE_TIME);
        }
    }

    private ARFootprint Spawn(Vector3 point, bool isActive, float duration, float delay)
    {
        var print = pool.TryPop(out var unused) ? unused : FootprintPrefab.Copy(Transform).Require<ARFootprint>();
        print.Object.ActiveSelf = true;
        print.Materialize(point, Chance.Range(0f, 360f), isActive, duration, delay);
        // Changes of sprites reach only listed prints, so one from the pool may still carry old
        // images.
        UpdateSprites(print);
        footprints.Add(print);
        return print;
    }

    /// <summary>
    /// The square root spreads the points evenly over the area; without it they would crowd at the
    /// centre. A draw of 0.25 gives half the radius.
    /// </summary>
    private static Vector3 InCircle(float radius) => Angles.Direction(Chance.Range(0f, 360f)) * MathF.Sqrt(Chance.Next()) * radius;
}
