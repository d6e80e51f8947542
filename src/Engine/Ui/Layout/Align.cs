namespace MorvaneWorld.Engine.Ui;

/// <summary>Alignment within the available space. Start is left or top.</summary>
public enum Align
{
    Start,
    Center,
    End,

    /// <summary>Elements fill the available space.</summary>
    Stretch,
}
