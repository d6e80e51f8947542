namespace MorvaneWorld.Encounter;

/// <summary>Shows the two basic gestures to an idle player.</summary>
public sealed class Help : EncounterUIComponent
{
    public required Animator Animator { get; init; }

    /// <summary>Where the animation begins to show the parry, from 0 to 1.</summary>
    public required float ParryTime { get; init; }

    public override void Show()
    {
        if (Content is { ActiveSelf: false })
            Animator.Rewind();
        base.Show();
    }

    /// <summary>Continues with the parry, because the monster is about to attack.</summary>
    public void ShowParry()
    {
        if (Content is { ActiveSelf: true })
            Animator.Play(Animator.GetState().Name, from: ParryTime);
    }

    public override void Cleanup() => Hide();
}
