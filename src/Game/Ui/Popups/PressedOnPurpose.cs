namespace MorvaneWorld.Ui;

/// <summary>Keeps a reward from being closed unread: the button ignores input that is not <see cref="DeliberateInput"/>.</summary>
public sealed class PressedOnPurpose : ButtonInput
{
    private DeliberateInput input = FirstStep;

    /// <summary>True if the player has just pressed another one on purpose, so that quick presses are meant for this one too.</summary>
    public bool IsNextStep
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            input = value ? new DeliberateInput(DeliberateInput.QuickPause) { NoticedTime = 0.8f } : FirstStep;
        }
    }

    private static DeliberateInput FirstStep => new(readingTime: 0.55f) { NoticedTime = 1.5f };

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
