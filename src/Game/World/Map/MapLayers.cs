namespace MorvaneWorld.World;

/// <summary>Layers of scene objects that the map's cameras tell apart.</summary>
public static class MapLayers
{
    /// <summary>The player's avatar.</summary>
    public const int Player = 8;

    /// <summary>Its finer copy, which only the camera sees that films it for screens.</summary>
    public const int PlayerHq = 9;

    /// <summary>Streets, water and green: painted into the ground's mask, never seen themselves.</summary>
    public const int Ground = 10;

    /// <summary>The same for wide roads.</summary>
    public const int BigRoads = 16;

    public const int Buildings = 18;

    /// <summary>What the player's camera sees.</summary>
    public const uint Visible = ~(1u << Ground | 1u << BigRoads | 1u << PlayerHq);
}
