namespace MorvaneWorld.Protocol;

/// <summary>How a quest step appears on the map.</summary>
public enum PoiDisplayMode
{
    Normal = 1,
    CloseFollow = 2,
    FarFollow = 3,
    Hunt = 4,
    Auto = 5,
    Hidden = 6,
    Collecting = 7,
}
