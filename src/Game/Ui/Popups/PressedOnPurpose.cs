namespace MorvaneWorld.Ui;

/// <summary>Keeps a reward from being closed unread: the button ignores input that is not <see cref="DeliberateInput"/>.</summary>
public sealed class PressedOnPurpose : ButtonInput
{
    private DeliberateInput input = new(readingTime: 0.55f) { NoticedTime = 1.5f };

    /// <summary>True if the player has just pressed another one, so that quick presses are meant for this one too.</summary>
    public bool IsNextStep
    {
        get;
        set
        {
            field = value;
            if (value)
                input = new DeliberateInput(DeliberateInput.QuickPause) { NoticedTime = 0.8f };
        }
    }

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
        input.Update(VisibleSeconds);
    }
}
