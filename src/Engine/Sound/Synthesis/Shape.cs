namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>The waveform of an oscillator.</summary>
public enum Shape
{
    Sine,
    Triangle,
    Square,
    Saw,
}
