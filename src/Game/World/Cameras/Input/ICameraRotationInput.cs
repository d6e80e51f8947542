namespace MorvaneWorld.World;

/// <summary>An input that rotates the map's camera.</summary>
public interface ICameraRotationInput
{
    CameraRotationInput.Mode GetMode { get; }

    bool IsAvailable();

    bool CanBeRotated();

    bool IsInputEnding();

    bool IsDuringInput();

    bool IsInputStarting();

    /// <summary>Degrees: a rotation or a heading, depending on the mode.</summary>
    float RotationValue();

    Vector2 OnInputStarted();

    void OnInputEnded();

    /// <summary>Called when another input takes over.</summary>
    void OnInputChange();
}

public abstract class CameraRotationInput : ICameraRotationInput
{
    public enum Mode
    {
        /// <summary>Provides absolute headings.</summary>
        Direct = 0,

        /// <summary>Provides relative rotations.</summary>
        Indirect = 1,
    }

    public virtual Mode GetMode => Mode.Direct;

    public virtual bool IsAvailable() => true;

    public virtual bool CanBeRotated() => true;

    public virtual bool IsInputEnding() => false;

    public virtual bool IsDuringInput() => true;

    public virtual bool IsInputStarting() => false;

    public abstract float RotationValue();

    public virtual Vector2 OnInputStarted() => Vector2.Zero;

    public virtual void OnInputEnded()
    {
    }

    public virtual void OnInputChange()
    {
    }
}

/// <summary>Keeps north up.</summary>
public sealed class NorthRotationInput : CameraRotationInput
{
    public override float RotationValue() => 0;
}

/// <summary>Follows the player's compass heading.</summary>
public sealed class GyroscopeRotationInput(LocationModule location) : CameraRotationInput
{
    public override bool IsAvailable() => location.LocationInitialized;

    public override float RotationValue() => location.PlayerHeading;
}
