using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>The adrenaline bar. Hidden when the player has no adrenaline.</summary>
public sealed class ComboCounter : EncounterUIComponent
{
    /// <summary>Minimum fill level at which changes play the bump animation.</summary>
    private const float BumpThreshold = 0.1f;

    [Inject] private ICombatConfigData config = null!;
    private AdrenalineModule? adrenaline;

    public required Image Fill { get; init; }
    public required Sprite BaseBar { get; init; }
    public required Sprite FullBar { get; init; }

    /// <summary>Shown while the bar is full, to announce the finisher.</summary>
    public required SceneObject Markers { get; init; }

    /// <summary>Needs the state "Bump".</summary>
    public required Animator Animator { get; init; }

    public void Init(AdrenalineModule? module)
    {
        adrenaline = module;
        SetFill(0f);
    }

    public override void Show()
    {
        if (adrenaline is not null)
            base.Show();
    }

    public override void Cleanup() => adrenaline = null;

    protected override void OnUpdate()
    {
        if (adrenaline is null)
            return;
        var fraction = Math.Clamp(adrenaline.GetAdrenaline() / Math.Max(1, config.AdrenalineMax), 0f, 1f);
        if (fraction == Fill.FillAmount)
            return;
        SetFill(fraction);
        if (fraction > BumpThreshold)
            Animator.Play("Bump");
    }

    private void SetFill(float fraction)
    {
        var isFull = fraction >= 1f;
        Fill.FillAmount = fraction;
        Fill.Sprite = isFull ? FullBar : BaseBar;
        Markers.ActiveSelf = isFull;
    }
}
