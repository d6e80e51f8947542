namespace MorvaneWorld.World;

public static class CameraTags
{
    /// <summary>The camera through which the player sees the map.</summary>
    public const string World = "WorldCamera";
}
