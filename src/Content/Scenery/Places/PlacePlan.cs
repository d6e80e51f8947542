namespace MorvaneWorld.Content.Scenery;

internal enum Skyline { Hills, Trunks, Roofs, Graveyard, FarShore }

/// <summary>Definition of a location. The player stands at the origin and looks along z; the monster is about three metres away.</summary>
/// <param name="PathWidth">Half of the path's width in metres. 0 covers the ground with cobblestones, with turf between them.</param>
/// <param name="HazeDepth">Distance in metres at which objects are half hidden by haze.</param>
internal sealed record PlacePlan(int Seed, Color Path, Color Turf, float PathWidth, float HazeDepth, Skyline Skyline,
    Action<PlaceBuilder> Furnish)
{
    public bool IsUnderTrees => Skyline == Skyline.Trunks;
    public bool HasWater => Skyline == Skyline.FarShore;

    /// <summary>Position along z of a second path that crosses the first.</summary>
    public float Crossing { get; init; } = -1000;

    /// <summary>Returns a negative value on a path. Must match the curves in the shader "PlaceGround".</summary>
    public float DistanceFromPath(Vector3 at)
    {
        var share = Math.Clamp((MathF.Abs(at.Z - 2) - 2) / 7, 0, 1);
        var winding = 0.55f * MathF.Sin((at.Z - 3) * 0.33f) * share * share * (3 - 2 * share);
        return Math.Min(MathF.Abs(at.X + winding), MathF.Abs(at.Z - Crossing + 0.4f * MathF.Sin(at.X * 0.4f))) - PathWidth;
    }
}
