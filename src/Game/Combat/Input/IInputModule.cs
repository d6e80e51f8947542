namespace MorvaneWorld.Combat;

/// <summary>Receives the player's input while it is active: the sword or sign drawing.</summary>
public interface IInputModule
{
    /// <summary>Receives all pointer positions of this frame, in screen pixels. Called before hold and release.</summary>
    void UpdateInput(IReadOnlyList<Vector2> path)
    {
    }

    /// <summary>Receives the pointer's position from 0 to 1, with the origin in the lower left corner.</summary>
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

    /// <summary>The press has ended without a release, for example because the window lost the focus.</summary>
    void OnInputCanceled() => OnInputReleased();

    void OnInputHeldDown();
}
