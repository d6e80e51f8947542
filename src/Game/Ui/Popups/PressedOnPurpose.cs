namespace MorvaneWorld.Ui;

/// <summary>
/// For a button that often appears under a pointer that is still clicking: it ignores presses that were meant for something else. What is
/// decided by it also accepts a pointer that has been moved there, and whatever follows in the same place.
/// </summary>
public sealed class PressedOnPurpose : ButtonInput
{
    private readonly bool isDecision;

    /// <param name="needed">One of the times of <see cref="VisibleTime"/>.</param>
    public PressedOnPurpose(float needed)
    {
        Needed = needed;
        isDecision = needed == VisibleTime.Deciding;
    }

    public float Needed
    {
        set => Visible.Needed = value;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Button.AcceptsInput = () => !Enabled || IsMeant();
    }

    private bool IsMeant()
    {
        Visible.IsAimed |= isDecision && Visible.IsRunning && Host.Current.Ui.Pointer.IsAimed;
        return Visible.IsEnough;
    }
}
