/*
 * Leaves None at most once per load; an invalid handle also reports None.
 */
namespace MorvaneWorld.Engine.Assets;

public enum AssetStatus
{
    /// <summary>Still loading.</summary>
    None,
    Succeeded,
    Failed,
}
