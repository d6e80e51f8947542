namespace MorvaneWorld.Core;

/// <summary>A module that saves state when the window is hidden or the program quits.</summary>
public interface IApplicationSuspended
{
    void OnApplicationSuspended();
}
