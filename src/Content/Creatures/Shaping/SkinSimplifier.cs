namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Simplifies a skin by more than half of its triangles. Edges are collapsed where the skin is smooth and has one colour. The remaining
/// vertices do not move, so faces, folds and colour borders keep their detail. An outline only keeps the shape.
/// </summary>
internal sealed class SkinSimplifier
{
    private const int Passes = 9;

    /// <summary>Maximum length of an edge, in cells. Longer edges would deform badly at joints.</summary>
    private const float MaxEdgeLength = 6;

    /// <summary>Maximum product of an edge's length in cells and the change along it.</summary>
    private const float Tolerance = 2;

    private const float OutlineTolerance = 3;

    private readonly BodyMesh.Corner[] corners;
    private readonly int[] triangles;
    private readonly float cell;
    private readonly bool isOutline;

    /// <summary>The triangles of each vertex.</summary>
    private readonly List<int>[] around;

    private readonly List<int> ring = [];
    private readonly List<int> otherRing = [];

    private SkinSimplifier(BodyMesh.Corner[] corners, int[] triangles, float cell, bool isOutline)
    {
        this.corners = corners;
        this.triangles = triangles;
        this.cell = cell;
        this.isOutline = isOutline;
        around = Array.ConvertAll(corners, _ => new List<int>(8));
        for (var i = 0; i < triangles.Length; i++)
            around[triangles[i]].Add(i - i % 3);
    }

    public static (BodyMesh.Corner[] Corners, int[] Triangles) Simplify(
        BodyMesh.Corner[] corners, int[] triangles, float cell, bool isOutline = false)
    {
        var simplifier = new SkinSimplifier(corners, [.. triangles], cell, isOutline);
        var tolerance = isOutline ? OutlineTolerance : Tolerance;
        // The tolerance is increased gradually, so that the edges with the smallest error are collapsed first.
        for (var pass = 1; pass <= Passes; pass++)
            for (var corner = 0; corner < corners.Length; corner++)
                simplifier.TryRemove(corner, tolerance * Math.Min(1, (pass + 1f) / Passes));
        return simplifier.Compact();
    }

    private void TryRemove(int corner, float tolerance)
    {
        FindRing(corner, ring);
        // If the numbers differ, two surfaces touch at this vertex.
        if (ring.Count != around[corner].Count)
            return;
        var best = -1;
        foreach (var target in ring)
        {
            if (!isOutline && corners[target].Color != corners[corner].Color)
                return;
            var error = ErrorOf(target, tolerance);
            if (error < tolerance && CanCollapse(corner, target))
            {
                best = target;
                tolerance = error;
            }
        }

        if (best >= 0)
            Collapse(corner, best);
    }

    private void FindRing(int corner, List<int> found)
    {
        found.Clear();
        foreach (var start in around[corner])
            foreach (var other in triangles.AsSpan(start, 3))
                if (other != corner && !found.Contains(other))
                    found.Add(other);
    }

    /// <summary>Returns the error of the worst edge from the target to the ring.</summary>
    private float ErrorOf(int target, float limit)
    {
        float worst = 0;
        ref readonly var from = ref corners[target];
        for (var i = 0; i < ring.Count && worst < limit; i++)
        {
            ref readonly var to = ref corners[ring[i]];
            var length = Vector3.Distance(from.Position, to.Position) / cell;
            var change = Vector3.Distance(from.Normal, to.Normal);
            if (!isOutline)
                change += Vector4.Dot(Vector4.Abs(from.Marks - to.Marks), new(0.4f, 1.4f, 0.3f, 0));
            worst = Math.Max(worst, length > MaxEdgeLength ? limit : length * (change + 0.08f));
        }

        return worst;
    }

    /// <summary>Whether no triangle is flipped and the surface stays manifold.</summary>
    private bool CanCollapse(int corner, int target)
    {
        foreach (var start in around[corner])
        {
            var own = triangles.AsSpan(start, 3);
            if (own.Contains(target))
                continue;
            var at = own.IndexOf(corner);
            Vector3 tip = corners[target].Position, b = corners[own[(at + 1) % 3]].Position, c = corners[own[(at + 2) % 3]].Position;
            var normal = Vector3.Cross(b - tip, c - tip);
            if (Vector3.Dot(normal, corners[corner].Normal) <= normal.Length() * 0.6f)
                return false;
        }

        FindRing(target, otherRing);
        var shared = 0;
        foreach (var other in otherRing)
            shared += ring.Contains(other) ? 1 : 0;
        return shared == 2;
    }

    private void Collapse(int corner, int target)
    {
        foreach (var start in around[corner])
        {
            var own = triangles.AsSpan(start, 3);
            if (!own.Contains(target))
            {
                own.Replace(corner, target);
                around[target].Add(start);
                continue;
            }

            foreach (var other in own)
                if (other != corner)
                    around[other].Remove(start);
            own.Fill(-1);
        }

        around[corner].Clear();
    }

    private (BodyMesh.Corner[] Corners, int[] Triangles) Compact()
    {
        var kept = new List<BodyMesh.Corner>();
        var places = new int[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            places[i] = kept.Count;
            if (around[i].Count > 0)
                kept.Add(corners[i]);
        }

        return ([.. kept], [.. triangles.Where(index => index >= 0).Select(index => places[index])]);
    }
}
