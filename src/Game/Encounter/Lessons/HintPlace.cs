namespace MorvaneWorld.Encounter;

/// <summary>Shows a hint beside the monster where there is room, so that it does not have to cover it.</summary>
public sealed class HintPlace : WindowLayout
{
    /// <summary>Whether the hint is about the buttons of the HUD and not about the monster.</summary>
    public bool IsAboutButtons
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    public required Action<HintPlace> Arranged { get; init; }

    protected override void Arrange() => Arranged(this);
}
