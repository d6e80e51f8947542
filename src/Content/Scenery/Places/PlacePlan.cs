namespace MorvaneWorld.Content.Scenery;

internal enum Skyline { Hills, Trunks, Roofs, Graveyard, FarShore }

/// <summary>What makes one place. The player stands at the origin and looks along z; the monster is about three metres away.</summary>
/// <param name="PathWidth">Half of it, in metres; 0 = cobbles everywhere, with the turf in their joints.</param>
/// <param name="HazeDepth">Metres after which things are half lost in the air.</param>
internal sealed record PlacePlan(int Seed, Color Path, Color Turf, float PathWidth, float HazeDepth, Skyline Skyline,
    Action<PlaceBuilder> Furnish)
{
    public bool IsUnderTrees => Skyline == Skyline.Trunks;
    public bool HasWater => Skyline == Skyline.FarShore;

    /// <summary>Where along z a second path crosses the first.</summary>
    public float Crossing { get; init; } = -1000;

    /// <summary>Negative on a path. The shader "PlaceGround" draws the same curves.</summary>
    public float DistanceFromPath(Vector3 at)
    {
        var share = Math.Clamp((MathF.Abs(at.Z - 2) - 2) / 7, 0, 1);
        var winding = 0.55f * MathF.Sin((at.Z - 3) * 0.33f) * share * share * (3 - 2 * share);
        return Math.Min(MathF.Abs(at.X + winding), MathF.Abs(at.Z - Crossing + 0.4f * MathF.Sin(at.X * 0.4f))) - PathWidth;
    }
}
