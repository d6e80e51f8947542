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
    private const int MostAttempts = 6;

    /// <summary>
    /// Period of all ground textures and the grass grid, in metres. Moving the origin by multiples of it does not change their appearance.
    /// </summary>
    private const float PatternRepeat = 5120;

    private static readonly TimeSpan LongestWork = TimeSpan.FromMilliseconds(2);

    private readonly Dictionary<S2CellId, Stand> stands = [];
    private readonly Queue<Action> building = new();
    private StreetTiles tiles = null!;
    private StreetMapsService? service;
    private S2CellId lastCell;
    private Vector3 lastCenter;
    private float lastRadius;
    private bool wasComplete;

    /// <summary>The scene objects of a tile.</summary>
    private sealed class Stand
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

    public bool IsComplete => building.Count == 0 && stands.Values.All(stand => stand.Loading is null);

    /// <summary>Main thread time used in this frame.</summary>
    public TimeSpan LastWork { get; private set; }

    private void Construct(StreetTiles streetTiles) => tiles = streetTiles;

    /// <summary>Creates the map's projection plane. The plane is fixed; only its origin moves.</summary>
    public void InitFloatingOrigin(S2LatLng place) => service = new StreetMapsService(new TangentPlane(place));

    /// <summary>Moves all created objects, and returns the offset.</summary>
    public Vector3 MoveFloatingOrigin(Vector3 newOrigin)
    {
        var offset = Service.MoveFloatingOrigin(new(Whole(newOrigin.X), 0, Whole(newOrigin.Z)));
        foreach (var stand in stands.Values)
        {
            // Calculated from the exact position, because adding up offsets would accumulate errors.
            if (stand is { Root: { } root, Tile: { } tile })
                root.Transform.Position = Service.FromPlane(tile.Anchor);
        }

        lastCenter += offset;
        return offset;

        static float Whole(float metres) => MathF.Round(metres / PatternRepeat) * PatternRepeat;
    }

    /// <summary>Loads missing tiles within a circle, nearest first.</summary>
    public void Load(Vector3 center, float radius)
    {
        var cell = S2CellId.FromLatLng(Service.FromVector3ToLatLng(center)).ParentForLevel(MapTile.Level);
        if (cell != lastCell || radius != lastRadius || Vector3.Distance(center, lastCenter) > 50)
        {
            (lastCell, lastCenter, lastRadius) = (cell, center, radius);
            foreach (var found in S2CellId.Around(Service.FromVector3ToLatLng(center), MapTile.Level, radius))
            {
                if (stands.ContainsKey(found))
                    continue;
                stands.Add(found, new Stand { Loading = tiles.Take(found, Service.Plane) });
                wasComplete = false;
            }
        }

        if (wasComplete)
            MapLoaded?.Invoke();
    }

    public void UnloadOutside(Vector3 center, float radius)
    {
        foreach (var (cell, stand) in stands.ToArray())
        {
            if (DistanceTo(cell, center) <= radius + HalfCell)
                continue;
            stands.Remove(cell);
            stand.Root?.Destroy();
            tiles.Release(cell);
        }

        // Reset, so that returning within the minimum distance loads the tiles again.
        lastCenter = new Vector3(float.PositiveInfinity);
    }

    /// <summary>Returns the height of the roofs near a point, or 0 if there are none.</summary>
    public float RoofAt(Vector3 point, float margin) => HighestAt(point, margin, withThings: false);

    /// <summary>Returns the height of the highest house, tree or fixture near a point.</summary>
    public float TopAt(Vector3 point, float margin) => HighestAt(point, margin, withThings: true);

    private float HighestAt(Vector3 point, float margin, bool withThings)
    {
        var top = 0f;
        foreach (var stand in stands.Values)
        {
            if (stand is not { Root: { } root, Tile: { } tile })
                continue;
            var from = point - root.Transform.Position;
            if (MathF.Abs(from.X) >= HalfCell || MathF.Abs(from.Z) >= HalfCell)
                continue;
            top = MathF.Max(top, tile.Houses.TopAt(new(from.X, from.Z), margin));
            if (withThings)
                top = tile.Scatters.Aggregate(top, (highest, patch) => MathF.Max(highest, patch.TopAt(from, margin)));
        }

        return top;
    }

    protected override void OnUpdate()
    {
        var start = Stopwatch.GetTimestamp();
        if (building.Count == 0)
            CollectTiles();
        while (building.Count > 0 && Stopwatch.GetElapsedTime(start) < LongestWork)
            building.Dequeue()();
        LastWork = Stopwatch.GetElapsedTime(start);
        if (wasComplete || service is null || !IsComplete)
            return;
        wasComplete = true;
        MapLoaded?.Invoke();
    }

    protected override void OnDestroyed()
    {
        foreach (var cell in stands.Keys)
            tiles.Release(cell);
        stands.Clear();
    }

    private void CollectTiles()
    {
        foreach (var (cell, stand) in stands)
        {
            if (stand.Loading is not { IsCompleted: true } loading)
                continue;
            if (loading.IsCompletedSuccessfully)
            {
                (stand.Loading, stand.Tile) = (null, loading.Result);
                Plan(stand, loading.Result);
            }
            else
            {
                Retry(cell, stand, loading);
            }

            // Handles one tile at a time, starting with the nearest, which was requested first.
            return;
        }
    }

    private void Retry(S2CellId cell, Stand stand, Task<StreetTile> failed)
    {
        stand.Attempts++;
        Log.Warning($"Loading the map at {cell.Centre} failed: {failed.Exception?.InnerException?.Message}");
        var again = LoadFailed?.Invoke(new LoadError(LoadError.Unreadable, stand.Attempts)) ?? stand.Attempts < MostAttempts;
        stand.Loading = null;
        if (!again)
            return;
        tiles.Release(cell);
        stand.Loading = tiles.Take(cell, Service.Plane);
    }

    private void Plan(Stand stand, StreetTile tile)
    {
        building.Enqueue(() =>
        {
            stand.Root = new SceneObject($"Tile {tile.Cell}", Structures);
            stand.Root.Transform.Position = Service.FromPlane(tile.Anchor);
        });
        foreach (var piece in tile.Pieces)
        {
            building.Enqueue(() => Build(stand, () =>
            {
                PieceAnnounced?.Invoke();
                var built = new SceneObject(piece.Surface.ToString(), stand.Root);
                PieceCreated?.Invoke(piece, built);
            }));
        }

        if (tile.Water.Count > 0)
            building.Enqueue(() => Build(stand, () => WaterCreated?.Invoke(tile.Water, stand.Root!)));
        if (tile.Scatters.Count > 0)
            building.Enqueue(() => Build(stand, () => ScattersCreated?.Invoke(tile.Scatters, stand.Root!)));
    }

    /// <summary>A tile can be removed before all of its parts were created.</summary>
    private static void Build(Stand stand, Action build)
    {
        if (stand.Root is { IsDestroyed: false })
            build();
    }

    private float DistanceTo(S2CellId cell, Vector3 point) =>
        Vector3.Distance(Service.FromLatLngToVector3(cell.Centre), point with { Y = 0 });
}
