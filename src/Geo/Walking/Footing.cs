namespace MorvaneWorld.Geo;

/// <summary>The kind of ground at a point.</summary>
public enum Footing
{
    /// <summary>A yard, a meadow, a square.</summary>
    Open,

    /// <summary>Also where it leads over water or through a house.</summary>
    Street,

    /// <summary>A house, or water too wide to step over.</summary>
    Blocked,
}
