namespace MorvaneWorld.Ui;

/// <summary>
/// Keeps a reward from being closed unread, for example: the button ignores input that is not <see cref="DeliberateInput"/>.
/// </summary>
/// <param name="pause">
/// Presses with shorter pauses, in seconds, belong to one series. Longer for what cannot be undone, so that one slower press does not end it.
/// </param>
public sealed class PressedOnPurpose(float pause = DeliberateInput.QuickPause) : ButtonInput
{
    private DeliberateInput input = FirstStep(pause);

    /// <summary>True if the player has just pressed another one on purpose, so that quick presses are meant for this one too.</summary>
    public bool IsNextStep
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            input = value ? new DeliberateInput(DeliberateInput.QuickPause) { NoticedTime = 0.8f, Pause = pause } : FirstStep(pause);
        }
    }

    private static DeliberateInput FirstStep(float pause) => new(readingTime: 0.55f) { NoticedTime = 1.5f, Pause = pause };

    protected override void OnStarted()
    {
        base.OnStarted();
        Button.AcceptsInput = () => input.IsDeliberate;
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
