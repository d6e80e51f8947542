namespace MorvaneWorld.Geo;

/// <summary>The type of a road, which determines its width and appearance.</summary>
public enum RoadUsage
{
    Unspecified = 0,
    Road = 1,
    LocalRoad = 2,
    ArterialRoad = 3,
    Highway = 4,
    ControlledAccessHighway = 5,
    Footpath = 6,
    Rail = 7,
    Ferry = 8,
}

public static class RoadWidth
{
    /// <summary>Width in metres. Houses keep this distance.</summary>
    public static float Of(RoadUsage usage) => usage switch
    {
        RoadUsage.Footpath => 1,
        RoadUsage.LocalRoad => 3.5f,
        RoadUsage.Rail => 4,
        RoadUsage.ArterialRoad => 8.5f,
        RoadUsage.Highway or RoadUsage.ControlledAccessHighway => 10,
        RoadUsage.Ferry => 0,
        _ => 7,
    };
}
