namespace MorvaneWorld.Combat;

/// <summary>
/// Sends pointer input to the player's brain as events, and to the input module of its current state. The brain is updated in between, so
/// that a swipe in the idle state already reaches the sword.
/// </summary>
public sealed class PlayerInput
{
    private readonly IInputController pointer;
    private readonly Action stepBrain;

    /// <summary>Whether a press was reported, but not yet its end.</summary>
    private bool isHeld;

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
            EndPress(pointer.PointerCanceled);

        if (pointer.PointerHeldDown)
        {
            isHeld = true;
            PointerHeldDown?.Invoke();
            stepBrain();
            CurrentInputModule?.OnInputHeldDown();
        }
    }

    /// <summary>Called after a pause: neither a press from before it nor the one that ended it has an effect on the fight.</summary>
    public void Cancel()
    {
        Host.Current.Input.CancelAll();
        if (isHeld)
            EndPress(isCanceled: true);
    }

    private void EndPress(bool isCanceled)
    {
        isHeld = false;
        if (isCanceled)
            CurrentInputModule?.OnInputCanceled();
        else
            CurrentInputModule?.OnInputReleased();
        PointerReleased?.Invoke();
        stepBrain();
    }

    private void OnSwipe(Action? swiped, SwipeDirection direction)
    {
        swiped?.Invoke();
        stepBrain();
        CurrentInputModule?.OnSwipe(direction);
    }
}
