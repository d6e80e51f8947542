using System.Diagnostics;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Creates the map around a point, and removes distant tiles. Tiles are generated in the background; finished parts are added step by step
/// with a time limit of a few milliseconds per frame.
/// </summary>
public sealed class StreetMap : Component
{
    /// <summary>Maximum distance from a cell's centre to its corner.</summary>
    private const float HalfCell = 420;

    public const int MaxAttempts = 6;

    /// <summary>
    /// Period of all ground textures and the grass grid, in metres. Moving the origin by multiples of it does not change their appearance.
    /// </summary>
    private const float PatternRepeat = 5120;

    private static readonly TimeSpan MaxWork = TimeSpan.FromMilliseconds(2);

    private readonly Dictionary<S2CellId, TileEntry> entries = [];
    private readonly Queue<Action> buildSteps = new();
    [Inject] private StreetTiles tiles = null!;
    private StreetMapsService? service;
    private S2CellId lastCell;
    private Vector3 lastCenter;
    private float lastRadius;
    private bool wasComplete;

    /// <summary>Whether a tile was given up for now.</summary>
    private bool hasHole;

    private bool wasVersionChecked;

    /// <summary>A requested tile, and its scene objects once it is loaded.</summary>
    private sealed class TileEntry
    {
        public Task<StreetTile>? Loading { get; set; }

        public StreetTile? Tile { get; set; }

        public SceneObject? Root { get; set; }

        public int Attempts { get; set; }
    }

    /// <summary>Parent of all created objects.</summary>
    public SceneObject Structures { get; set; } = null!;

    /// <summary>Raised before a part of a tile is created.</summary>
    public event Action? PieceAnnounced;

    /// <summary>Raised when a part was created, with only mesh and position. Listeners set its material.</summary>
    public event Action<StreetPiece, SceneObject>? PieceCreated;

    /// <summary>Passes the tree and fixture instances, and the tile's object.</summary>
    public event Action<IReadOnlyList<Scatter>, SceneObject>? ScattersCreated;

    /// <summary>Passes the bounds of a tile's water areas, and the tile's object.</summary>
    public event Action<IReadOnlyList<Bounds>, SceneObject>? WaterCreated;

    /// <summary>Raised when everything that was requested has been created.</summary>
    public event Action? MapLoaded;

    /// <summary>Passes the number of attempts. Return true to retry.</summary>
    public event Func<LoadError, bool>? LoadFailed;

    public StreetMapsService Service => service ?? throw new InvalidOperationException("The map has no origin yet.");

    public bool IsComplete => buildSteps.Count == 0 && entries.Values.All(entry => entry.Loading is null);

    /// <summary>Main thread time used in this frame.</summary>
    public TimeSpan LastWork { get; private set; }

    /// <summary>Creates the map's projection plane. The plane is fixed; only its origin moves.</summary>
    public void InitFloatingOrigin(S2LatLng place) => service = new StreetMapsService(new TangentPlane(place));

    /// <summary>Moves all created objects, and returns the offset.</summary>
    public Vector3 MoveFloatingOrigin(Vector3 newOrigin)
    {
        var offset = Service.MoveFloatingOrigin(new(Whole(newOrigin.X), 0, Whole(newOrigin.Z)));
        foreach (var entry in entries.Values)
        {
            // Calculated from the exact position, because adding up offsets would accumulate errors.
            if (entry is { Root: { } root, Tile: { } tile })
                root.Transform.Position = Service.FromPlane(tile.Anchor);
        }

        lastCenter += offset;
        return offset;

        static float Whole(float metres) => MathF.Round(metres / PatternRepeat) * PatternRepeat;
    }

    /// <summary>Loads missing tiles within a circle, nearest first.</summary>
    public void Load(Vector3 center, float radius)
    {
        if (!wasVersionChecked && tiles.NeedsNewerVersion)
            LoadFailed?.Invoke(new LoadError(LoadError.UnsupportedClientVersion, Attempts: 1));
        wasVersionChecked = true;

        var cell = S2CellId.FromLatLng(Service.FromVector3ToLatLng(center)).ParentForLevel(MapTile.Level);
        if (cell != lastCell || radius != lastRadius || Vector3.Distance(center, lastCenter) > 50)
        {
            lastCell = cell;
            lastCenter = center;
            lastRadius = radius;
            hasHole = false;
            foreach (var found in S2CellId.Around(Service.FromVector3ToLatLng(center), MapTile.Level, radius))
            {
                if (entries.ContainsKey(found))
                    continue;
                entries.Add(found, new TileEntry { Loading = tiles.Take(found, Service.Plane) });
                wasComplete = false;
            }
        }

        if (wasComplete)
            MapLoaded?.Invoke();
    }

    public void UnloadOutside(Vector3 center, float radius)
    {
        foreach (var (cell, entry) in entries.ToArray())
        {
            if (DistanceTo(cell, center) <= radius + HalfCell)
                continue;
            entries.Remove(cell);
            entry.Root?.Destroy();
            tiles.Release(cell);
        }

        // Reset, so that returning within the minimum distance loads the tiles again.
        lastCenter = new Vector3(float.PositiveInfinity);
        // Also while the player stands.
        if (hasHole)
            Load(center, lastRadius);
    }

    /// <summary>Returns the height of the roofs near a point, or 0 if there are none.</summary>
    public float RoofAt(Vector3 point, float margin) => HighestAt(point, margin, includesScatters: false);

    /// <summary>Returns the height of the highest house, tree or fixture near a point.</summary>
    public float TopAt(Vector3 point, float margin) => HighestAt(point, margin, includesScatters: true);

    private float HighestAt(Vector3 point, float margin, bool includesScatters)
    {
        var top = 0f;
        foreach (var entry in entries.Values)
        {
            if (entry is not { Root: { } root, Tile: { } tile })
                continue;
            var from = point - root.Transform.Position;
            if (MathF.Abs(from.X) >= HalfCell || MathF.Abs(from.Z) >= HalfCell)
                continue;
            top = MathF.Max(top, tile.Houses.TopAt(new(from.X, from.Z), margin));
            if (!includesScatters)
                continue;
            foreach (var patch in tile.Scatters)
                top = MathF.Max(top, patch.TopAt(from, margin));
        }

        return top;
    }

    protected override void OnUpdate()
    {
        var start = Stopwatch.GetTimestamp();
        // Most tiles need much less time. With one a frame, distant streets would appear seconds later where frames are slow.
        while (Stopwatch.GetElapsedTime(start) < MaxWork && (buildSteps.TryDequeue(out var build) || CollectTile()))
            build?.Invoke();
        LastWork = Stopwatch.GetElapsedTime(start);
        if (wasComplete || service is null || !IsComplete)
            return;
        wasComplete = true;
        MapLoaded?.Invoke();
    }

    protected override void OnDestroyed()
    {
        foreach (var cell in entries.Keys)
            tiles.Release(cell);
        entries.Clear();
    }

    /// <summary>Handles the nearest tile that has been generated, which was requested first. Returns false if there is none.</summary>
    private bool CollectTile()
    {
        foreach (var (cell, entry) in entries)
        {
            if (entry.Loading is not { IsCompleted: true } loading)
                continue;
            if (loading.IsCompletedSuccessfully)
            {
                entry.Loading = null;
                entry.Tile = loading.Result;
                EnqueueBuildSteps(entry, loading.Result);
            }
            else
            {
                Retry(cell, entry, loading);
            }

            return true;
        }

        return false;
    }

    private void Retry(S2CellId cell, TileEntry entry, Task<StreetTile> failed)
    {
        entry.Attempts++;
        var error = failed.Exception?.InnerException;
        // A connection can fail at any time, so the stack trace tells nothing.
        Log.Warning($"Loading a part of the map failed: {(error is HttpRequestException ? error.Message : error)}");
        var shouldRetry = LoadFailed?.Invoke(new LoadError(LoadError.Unreadable, entry.Attempts)) ?? entry.Attempts < MaxAttempts;
        tiles.Release(cell);
        if (shouldRetry)
        {
            entry.Loading = tiles.Take(cell, Service.Plane);
            return;
        }

        entries.Remove(cell);
        hasHole = true;
    }

    private void EnqueueBuildSteps(TileEntry entry, StreetTile tile)
    {
        // Not a build step: if the tile were removed before it, the object would be created afterwards and never removed.
        entry.Root = new SceneObject($"Tile {tile.Cell}", Structures);
        entry.Root.Transform.Position = Service.FromPlane(tile.Anchor);
        foreach (var piece in tile.Pieces)
        {
            buildSteps.Enqueue(() => Build(entry, () =>
            {
                PieceAnnounced?.Invoke();
                var built = new SceneObject(piece.Surface.ToString(), entry.Root);
                PieceCreated?.Invoke(piece, built);
            }));
        }

        if (tile.Water.Count > 0)
            buildSteps.Enqueue(() => Build(entry, () => WaterCreated?.Invoke(tile.Water, entry.Root!)));
        if (tile.Scatters.Count > 0)
            buildSteps.Enqueue(() => Build(entry, () => ScattersCreated?.Invoke(tile.Scatters, entry.Root!)));
    }

    /// <summary>A tile can be removed before all of its parts were created.</summary>
    private static void Build(TileEntry entry, Action build)
    {
        if (entry.Root is { IsDestroyed: false })
            build();
    }

    private float DistanceTo(S2CellId cell, Vector3 point) =>
        Vector3.Distance(Service.FromLatLngToVector3(cell.Centre), point with { Y = 0 });
}
