namespace MorvaneWorld.Core;

/// <summary>A module with something to save when the player leaves or quits.</summary>
public interface IApplicationSuspended
{
    void OnApplicationSuspended();
}
