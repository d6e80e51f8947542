namespace MorvaneWorld.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <summary>A touch on the screen. The left mouse button counts as one.</summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>On a touch screen. False for the mouse.</summary>
    public bool IsFinger { get; init; }
}
