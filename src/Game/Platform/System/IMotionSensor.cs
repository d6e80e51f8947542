namespace MorvaneWorld.Platform;

/// <summary>Provides the orientation of the device.</summary>
public interface IMotionSensor
{
    /// <summary>The direction of gravity relative to the device: (0, −1, 0) if it is held upright.</summary>
    Vector3 Gravity { get; }
}
