namespace MorvaneWorld.World;

public static class CameraTags
{
    /// <summary>The camera that displays the map.</summary>
    public const string World = "WorldCamera";
}
