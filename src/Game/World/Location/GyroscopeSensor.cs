namespace MorvaneWorld.World;

/// <summary>What the device feels of the player's steps.</summary>
public interface IGyroscopeSensor
{
    /// <summary>0 while they stand, about 0.1 while they walk.</summary>
    float ForwardSpeed { get; }

    /// <summary>How far the device was turned since the last call.</summary>
    Quaternion GetRotationDifference();
}

/// <summary>Smooths the pushes of walking over half a second. A desktop does not turn in the player's hand.</summary>
public sealed class GyroscopeSensor(IStepSource steps) : IGyroscopeSensor, ITickable
{
    private const float AccelerationTolerance = 0.1f;

    private readonly FloatBuffer accelerationBuffer = new(30);

    public float ForwardSpeed => accelerationBuffer.AverageValue;

    public Quaternion GetRotationDifference() => Quaternion.Identity;

    public void Tick() => accelerationBuffer.AddEntry(steps.ForwardPush < AccelerationTolerance ? 0 : steps.ForwardPush);
}

/// <summary>Whoever walks gives pushes.</summary>
public interface IStepSource
{
    /// <summary>Forward, in units of the earth's pull.</summary>
    float ForwardPush { get; }

    /// <summary>They are fast because they have asked to ride, not because they sit in a car.</summary>
    bool WantsHorse { get; }
}
