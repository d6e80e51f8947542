namespace MorvaneWorld.Platform;

/// <summary>Simulates a motion sensor: holding L simulates a lowered phone.</summary>
public sealed class KeyboardMotionSensor : IMotionSensor
{
    public Vector3 Gravity
    {
        get
        {
            var input = Host.Current.Input;
            return input.IsHeld(Key.L) && !input.TextHasFocus ? Vector3.UnitY : -Vector3.UnitY;
        }
    }
}
