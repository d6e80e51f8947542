using MorvaneWorld.Core;

namespace MorvaneWorld.Combat;

/// <summary>
/// Sends pointer input to the player's brain as events, and to the input module of its current state. The brain is updated in between, so
/// that a swipe in the idle state already reaches the sword.
/// </summary>
public sealed class PlayerInput
{
    private readonly IInputController pointer;
    private readonly Action stepBrain;

    public PlayerInput(IInputController pointer, SwipeSettings settings, Action stepBrain)
    {
        this.pointer = pointer;
        this.stepBrain = stepBrain;
        SwipeChecker =
            new SwipeChecker(pointer, settings, direction => OnSwipe(Swiped, direction), direction => OnSwipe(SwipedFromUI, direction));
    }

    public event Action? PointerReleased;

    public event Action? PointerHeldDown;

    public event Action? Swiped;

    public event Action? SwipedFromUI;

    public ISwipeChecker SwipeChecker { get; }

    public IInputModule? CurrentInputModule { get; set; }

    public bool IsPointerHeldDownByPlayer => pointer.PointerHeldDown;

    /// <summary>Called once per frame, after the modules were updated.</summary>
    public void Forward()
    {
        if (pointer.PointerPressed)
            CurrentInputModule?.OnInputPressed();
        CurrentInputModule?.UpdateInput(pointer.PointerPath);
        CurrentInputModule?.UpdateViewportPosition(pointer.PointerViewportPosition.AsVector2());
        if (pointer.PointerReleased)
        {
            CurrentInputModule?.OnInputReleased();
            PointerReleased?.Invoke();
            stepBrain();
        }

        if (pointer.PointerHeldDown)
        {
            PointerHeldDown?.Invoke();
            stepBrain();
            CurrentInputModule?.OnInputHeldDown();
        }
    }

    private void OnSwipe(Action? swiped, SwipeDirection direction)
    {
        swiped?.Invoke();
        stepBrain();
        CurrentInputModule?.OnSwipe(direction);
    }
}
