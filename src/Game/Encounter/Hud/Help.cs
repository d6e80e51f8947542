namespace MorvaneWorld.Encounter;

/// <summary>Reminds an idle player of the two basic gestures.</summary>
public sealed class Help : EncounterUIComponent
{
    public required Animator Animator { get; init; }

    public override void Show()
    {
        if (Content is { ActiveSelf: false })
            Animator.Rewind();
        base.Show();
    }

    public override void Cleanup() => Hide();
}
