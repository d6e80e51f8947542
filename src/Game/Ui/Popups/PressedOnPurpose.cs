namespace MorvaneWorld.Ui;

/// <summary>
/// Keeps a reward from being closed unread, for example: the button ignores input that is not <see cref="DeliberateInput"/>.
/// </summary>
/// <param name="isFinal">
/// True for what cannot be undone: paying, using something up, leaving a fight. Then a series never counts, however long it lasts, and one
/// slower press does not end it.
/// </param>
public sealed class PressedOnPurpose(bool isFinal = false) : ButtonInput
{
    private DeliberateInput input = FirstStep(isFinal);

    /// <summary>True if the player has just pressed another one on purpose, so that quick presses are meant for this one too.</summary>
    public bool IsNextStep
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            input = value ? new DeliberateInput(DeliberateInput.QuickPause) { NoticedTime = 0.8f } : FirstStep(isFinal);
        }
    }

    private static DeliberateInput FirstStep(bool isFinal) => isFinal
        ? new(readingTime: 0.55f) { Pause = 0.6f, AimingTime = PointerInput.ReactionTime }
        : new(readingTime: 0.55f) { NoticedTime = 1.5f };

    protected override void OnStarted()
    {
        base.OnStarted();
        Button.AcceptsInput = () => !Enabled || input.IsDeliberate;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        input.Reset();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        input.Update(Visible.IsRunning);
    }
}
