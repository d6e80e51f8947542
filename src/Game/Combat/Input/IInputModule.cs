namespace MorvaneWorld.Combat;

/// <summary>Receives the player's input while it is the current one: the sword, or the drawing of a sign.</summary>
public interface IInputModule
{
    /// <summary>Every position that the pointer passed in this frame, in screen pixels. Comes before the hold or the release.</summary>
    void UpdateInput(IReadOnlyList<Vector2> path)
    {
    }

    /// <summary>The pointer's position from 0 to 1, counted from the lower left corner.</summary>
    void UpdateViewportPosition(Vector2 viewport)
    {
    }

    void OnSwipe(SwipeDirection direction)
    {
    }

    void OnInputPressed()
    {
    }

    void OnInputReleased();

    void OnInputHeldDown();
}
