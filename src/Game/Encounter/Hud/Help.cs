namespace MorvaneWorld.Encounter;

/// <summary>Shows the two basic gestures to an idle player.</summary>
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
