/*
 * Lays dots from the goal back to the walker when the path or the map origin changes, and draws
 * only as many as the remaining distance allows. PlaceDots stores the corner ahead of the walker
 * and the path length from there to the goal. Draw adds the walker's current distance to that
 * corner, so walking along a stretch needs no new placement.
 */
using System.Runtime.InteropServices;

namespace MorvaneWorld.World;

/// <summary>Shows the path to the clicked position: a trail of dots that disappear when passed, and a marker at the end.</summary>
public sealed class PathMarker(Mesh dot, Mesh goal) : Renderer
{
    private const float Spacing = 4;

    /// <summary>Placed from the end of the path, so that they do not move when the path gets shorter.</summary>
    private readonly List<Matrix4x4> dots = [];

    [Inject] private Walker walker = null!;
    [Inject] private IMapModule map = null!;
    private Bounds bounds = Bounds.Empty;
    private Vector3 nextCorner;
    private float beyondCorner;

    public override Bounds Bounds => bounds;

    private Vector3 Here => map.MapsService!.FromLatLngToVector3(walker.Place);

    private void Construct()
    {
        walker.PathChanged += PlaceDots;
        map.MapOriginChanged += _ => PlaceDots();
    }

    protected override void Draw(DrawList list)
    {
        if (dots.Count == 0)
            return;
        // With 10 left and a spacing of 4 this is 2: the dots at 4 and 8 from the goal. Index 0 is
        // the goal itself and is drawn separately.
        var left = Math.Min(dots.Count - 1, (int)((beyondCorner + Vector3.Distance(Here, nextCorner)) / Spacing));
        list.Draw(goal, SharedMaterial, dots[0], castsShadow: false);
        list.DrawInstanced(dot, SharedMaterial, Matrix4x4.Identity, CollectionsMarshal.AsSpan(dots).Slice(1, left), bounds);
    }

    private void PlaceDots()
    {
        dots.Clear();
        bounds = Bounds.Empty;
        beyondCorner = 0;
        List<Vector3> corners = [.. walker.Way.Reverse().Select(map.MapsService!.FromLatLngToVector3), Here];
        var gone = 0f;
        var untilNext = 0f;
        for (var i = 1; i < corners.Count; i++)
        {
            var length = Vector3.Distance(corners[i - 1], corners[i]);
            // The remainder carries over the corner: on a first length of 10 the dots are at 0, 4
            // and 8, and the next comes 2 into the following stretch. A length of 0 skips the loop
            // and with it the division.
            for (; untilNext < length; untilNext += Spacing)
                dots.Add(Matrix4x4.CreateTranslation(Vector3.Lerp(corners[i - 1], corners[i], untilNext / length)));
            nextCorner = corners[i - 1];
            beyondCorner = gone;
            bounds = bounds.Join(corners[i - 1]).Join(corners[i]);
            gone += length;
            untilNext -= length;
        }

        bounds = bounds.Grow(Spacing);
    }
}
