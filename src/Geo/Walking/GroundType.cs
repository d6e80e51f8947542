namespace MorvaneWorld.Geo;

/// <summary>The kind of ground at a point.</summary>
public enum GroundType
{
    /// <summary>Open ground such as a yard, a meadow or a square.</summary>
    Open,

    /// <summary>A street, also where it crosses water or passes through a house.</summary>
    Street,

    /// <summary>A house, or water that is too wide to cross.</summary>
    Blocked,
}
