namespace MorvaneWorld.World;

/// <summary>Provides the camera that currently displays the world.</summary>
public interface ICameraSource : ICurrentCamera
{
    /// <summary>Makes the encounter's camera look at a target.</summary>
    void LookAt(Transform? target);

    /// <summary>Null outside of encounters.</summary>
    EnviroCamera? GetEnviroCamera();

    Transform GetCurrentCameraTransform();
}
