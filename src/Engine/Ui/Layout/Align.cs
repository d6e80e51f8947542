namespace MorvaneWorld.Engine.Ui;

/// <summary>Where things lie in the room they have: start is left or top.</summary>
public enum Align
{
    Start,
    Center,
    End,

    /// <summary>They fill it.</summary>
    Stretch,
}
