namespace MorvaneWorld.World;

/// <summary>Layers of scene objects, for the culling masks of the map's cameras.</summary>
public static class MapLayers
{
    /// <summary>The player's avatar.</summary>
    public const int Player = 8;

    /// <summary>The avatar's high-quality copy, which only the camera for UI pictures renders.</summary>
    public const int PlayerHq = 9;

    /// <summary>Streets, water and green areas. Rendered into the ground's mask, never displayed directly.</summary>
    public const int Ground = 10;

    /// <summary>Wide roads. Used like <see cref="Ground"/>.</summary>
    public const int BigRoads = 16;

    public const int Buildings = 18;

    /// <summary>The visible ground.</summary>
    public const int Land = 19;

    /// <summary>The player camera's culling mask.</summary>
    public const uint Visible = ~(1u << Ground | 1u << BigRoads | 1u << PlayerHq);
}
