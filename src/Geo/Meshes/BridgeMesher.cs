namespace MorvaneWorld.Geo;

/// <summary>Adds parapets and piers to bridges. Heights are relative to the ground of houses, slightly above the street.</summary>
internal static class BridgeMesher
{
    private const float Foot = -2.5f;
    private const float PierSpacing = 11;

    /// <summary>Minimum length in metres. Shorter bridges usually cross a path, which the flat map cannot show.</summary>
    private const float MinLength = 36;

    /// <summary>Length in metres without a parapet at both ends, where other streets may join.</summary>
    private const float OpenEnd = 7;

    public static void Add(MapMeshBuilder mesh, MapTile tile, Func<Road, float> widthOf)
    {
        mesh.Color = HousePaint.Stone;
        foreach (var bridge in tile.Roads.Where(road => road.IsBridge && widthOf(road) > 3 && PlaneGeometry.Length(road.Line) > MinLength))
        {
            var gone = 0f;
            var whole = PlaneGeometry.Length(bridge.Line);
            for (var i = 1; i < bridge.Line.Length; i++)
            {
                var from = bridge.Line[i - 1];
                var length = Vector2.Distance(bridge.Line[i - 1], bridge.Line[i]);
                var start = OpenEnd - gone;
                var end = whole - OpenEnd - gone;
                start = MathF.Max(start, 0);
                end = MathF.Min(end, length);
                gone += length;
                if (end - start > 1)
                    AddSides(mesh, from, (bridge.Line[i] - from) / length, start, end, widthOf(bridge) / 2);
            }
        }

        mesh.Color = uint.MaxValue;
    }

    private static void AddSides(MapMeshBuilder mesh, Vector2 from, Vector2 along, float start, float end, float halfWidth)
    {
        var piers = Math.Max(1, (int)MathF.Round((end - start) / PierSpacing));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var edge = from + PlaneGeometry.Left(along) * (side * (halfWidth + 0.2f));
            mesh.Block(edge + along * ((start + end) / 2), along, new((end - start) / 2, 0.4f), Foot, -0.2f);
            for (var pier = 0; pier <= piers && end - start > PierSpacing / 2; pier++)
                mesh.Block(edge + along * float.Lerp(start, end, (float)pier / piers) + PlaneGeometry.Left(along) * (side * 0.4f), along,
                    new(0.9f, 1.1f), Foot, 0.6f, taper: 0.7f);
        }
    }
}
