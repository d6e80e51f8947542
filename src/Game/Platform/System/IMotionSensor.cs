namespace MorvaneWorld.Platform;

/// <summary>Knows how the player holds the device.</summary>
public interface IMotionSensor
{
    /// <summary>Which way is down, seen from the device: (0, −1, 0) when it is held upright.</summary>
    Vector3 Gravity { get; }
}
