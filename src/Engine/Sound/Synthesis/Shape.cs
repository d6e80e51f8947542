namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>Form of a steady tone, from pure to rich.</summary>
public enum Shape
{
    Sine,
    Triangle,
    Square,
    Saw,
}
