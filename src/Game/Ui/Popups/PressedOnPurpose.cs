namespace MorvaneWorld.Ui;

/// <summary>
/// Keeps a reward from being closed unread, for example: the button ignores input that is not <see cref="DeliberateInput"/>.
/// </summary>
public sealed class PressedOnPurpose(PressTimes times) : ButtonInput
{
    private readonly DeliberateInput input = new() { Times = times };

    /// <summary>When a press counts, until this is changed again.</summary>
    public PressTimes Times
    {
        set => input.Times = value;
    }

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
