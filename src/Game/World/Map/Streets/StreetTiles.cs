using System.Runtime.InteropServices;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Generates tiles in the background, in the order in which they are requested. The normal map and the senses map share them, so each tile
/// is generated only once.
/// </summary>
public sealed class StreetTiles(IMapSource source, StreetMapSettings settings) : IDisposable
{
    /// <summary>Height of the houses' ground floor above the street. Walls extend down to the street.</summary>
    public const float Foundation = 1.5f;

    /// <summary>Maximum number of parallel tasks. Leaves processor time for the main thread and the server's thread.</summary>
    private const int MaxAtOnce = 3;

    private const float MaxStretch = 40;

    private readonly Dictionary<S2CellId, Entry> entries = [];
    private readonly SemaphoreSlim room = new(MaxAtOnce);
    private readonly CancellationTokenSource ending = new();

    private sealed class Entry
    {
        public required Task<StreetTile> Task { get; init; }

        public required CancellationTokenSource Cancel { get; init; }

        public int Users { get; set; }
    }

    public bool NeedsNewerVersion => source.NeedsNewerVersion;

    /// <summary>Each taken tile must be returned with <see cref="Release"/>.</summary>
    public Task<StreetTile> Take(S2CellId cell, TangentPlane plane)
    {
        // Failed tiles are generated again.
        if (!entries.TryGetValue(cell, out var entry) || entry.Task.IsFaulted)
        {
            entry?.Cancel.Dispose();
            var cancel = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
            var token = cancel.Token;
            entries[cell] = entry = new Entry
            {
                Cancel = cancel,
                Users = entry?.Users ?? 0,
                Task = Task.Run(() => Make(cell, plane, token), token),
            };
        }

        entry.Users++;
        return entry.Task;
    }

    public void Release(S2CellId cell)
    {
        if (!entries.TryGetValue(cell, out var entry) || --entry.Users > 0)
            return;
        entries.Remove(cell);
        entry.Cancel.Cancel();
        entry.Cancel.Dispose();
        if (!entry.Task.IsCompletedSuccessfully)
            return;
        foreach (var piece in entry.Task.Result.Pieces)
            piece.Mesh.Destroy();
    }

    public void Dispose() => ending.Cancel();

    private async Task<StreetTile> Make(S2CellId cell, TangentPlane plane, CancellationToken cancel)
    {
        await room.WaitAsync(cancel).ConfigureAwait(false);
        try
        {
            var tile = source.Load(cell).On(plane);
            tile = tile with { Houses = [.. tile.Houses.Select(house => house with { Height = settings.HeightOf(house) })] };
            var pieces = new List<StreetPiece>();
            foreach (var piece in new TileMesher { WidthOf = settings.WidthOf }.Mesh(tile))
            {
                cancel.ThrowIfCancellationRequested();
                pieces.Add(new StreetPiece(piece.Surface, MeshOf(piece, cell), piece.Usage, piece.Ground));
            }

            return new StreetTile(cell, tile.Anchor, pieces, [.. Scatter.InPatches(ThingsOn(tile))], [.. WaterOf(tile)],
                new HousePlan(tile.Houses, Foundation));
        }
        finally
        {
            room.Release();
        }
    }

    private IEnumerable<(ScatterLook, Matrix4x4)> ThingsOn(MapTile tile)
    {
        var neighbours = Neighbours.Of(tile, source);
        var furnished = new FixturePlacer(tile, neighbours);
        var country = new Countryside(tile, neighbours);
        foreach (var tree in country.Trees.Concat(furnished.Trees))
        {
            // The rotation depends on the position, so that trees always look the same.
            yield return (settings.Trees[tree.Kind], PlaceOf(tree.At, (tree.At.X * 12.9898f + tree.At.Y * 78.233f) % MathF.Tau, tree.Height));
        }

        foreach (var fixture in furnished.Fixtures.Concat(country.Fixtures))
        {
            if (settings.Fixtures.TryGetValue(fixture.Kind, out var look))
                yield return (look, PlaceOf(fixture.At, fixture.Turn, fixture.Size));
        }
    }

    private static IEnumerable<Bounds> WaterOf(MapTile tile)
    {
        foreach (var part in tile.Areas.Where(area => area.Kind == AreaKind.Water).SelectMany(area => area.Parts))
            yield return Around(part.Outline, 0);
        foreach (var river in tile.WaterLines)
        {
            for (var i = 1; i < river.Line.Length; i++)
            {
                // Rivers are split into short segments, because the bounding box of a long diagonal one contains much land.
                var from = river.Line[i - 1];
                var to = river.Line[i];
                var parts = Math.Max(1, (int)(Vector2.Distance(from, to) / MaxStretch));
                for (var part = 0; part < parts; part++)
                    yield return Around([Vector2.Lerp(from, to, (float)part / parts), Vector2.Lerp(from, to, (part + 1f) / parts)],
                        river.Width / 2);
            }
        }

        static Bounds Around(Vector2[] points, float margin)
        {
            var low = points.Aggregate(Vector2.Min) - new Vector2(margin);
            var high = points.Aggregate(Vector2.Max) + new Vector2(margin);
            return new Bounds(new(low.X, 0, low.Y), new(high.X, 0, high.Y));
        }
    }

    private static Mesh MeshOf(MapPiece piece, S2CellId cell)
    {
        // Both kinds of vertex have the same layout.
        var vertices = MemoryMarshal.Cast<MapVertex, Vertex>(piece.Mesh.Vertices).ToArray();
        if (piece.Surface == Surface.Wall)
        {
            foreach (ref var vertex in vertices.AsSpan())
            {
                if (vertex.Position.Y == 0)
                    vertex.Position.Y -= Foundation;
            }
        }

        return new Mesh($"{piece.Surface} of {cell}", vertices, piece.Mesh.Indices)
        {
            Extras = piece.Mesh.Lots,
            ReleasesData = true,
        };
    }

    private static Matrix4x4 PlaceOf(Vector2 at, float turn, float size) =>
        Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(at.X, 0, at.Y);
}
