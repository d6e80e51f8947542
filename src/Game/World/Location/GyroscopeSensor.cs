namespace MorvaneWorld.World;

/// <summary>The device's motion sensors.</summary>
public interface IGyroscopeSensor
{
    /// <summary>0 while the player stands, about 0.1 while they walk.</summary>
    float ForwardSpeed { get; }

    /// <summary>Returns the rotation of the device since the last call.</summary>
    Quaternion GetRotationDifference();
}

/// <summary>Averages the acceleration of steps over half a second. A desktop has no rotation.</summary>
public sealed class GyroscopeSensor(IStepSource steps) : IGyroscopeSensor, ITickable
{
    private const float AccelerationTolerance = 0.1f;

    private readonly FloatBuffer accelerationBuffer = new(30);

    public float ForwardSpeed => accelerationBuffer.AverageValue;

    public Quaternion GetRotationDifference() => Quaternion.Identity;

    public void Tick() => accelerationBuffer.AddEntry(steps.ForwardPush < AccelerationTolerance ? 0 : steps.ForwardPush);
}

/// <summary>Simulated step acceleration.</summary>
public interface IStepSource
{
    /// <summary>Forward acceleration in g.</summary>
    float ForwardPush { get; }

    /// <summary>Whether the player is fast because they are riding, rather than driving a car.</summary>
    bool WantsHorse { get; }
}
