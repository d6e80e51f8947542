using MorvaneWorld.Core;

namespace MorvaneWorld.World;

/// <summary>Knows through which camera the player sees the world at the moment.</summary>
public interface ICameraSource : ICurrentCamera
{
    /// <summary>Turns the camera of the encounter to somebody.</summary>
    void LookAt(Transform? target);

    /// <summary>None outside of encounters.</summary>
    EnviroCamera? GetEnviroCamera();

    Transform GetCurrentCameraTransform();
}
