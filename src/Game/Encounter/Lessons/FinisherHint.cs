using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>
/// Says beside the monster when to click, at each finisher after the lessons until the player has hit the ring a few times. Only in a wide
/// window: in front of the monster it would cover the ring.
/// </summary>
public sealed class FinisherHint : EncounterUIComponent
{
    private const string HitsKey = "FinishersHit";
    private const int HitsToLearn = 2;
    private const float FadeTime = 0.15f;

    [Inject] private SignalBus signalBus = null!;
    [Inject] private IPersistentDataController preferences = null!;

    public required CanvasGroup Group { get; init; }

    /// <summary>Its lessons have hints of their own.</summary>
    public required EncounterTutorialUI Tutorial { get; init; }

    public override void Show()
    {
        if (!Tutorial.IsInLesson && ScreenMetrics.IsWide && preferences.GetInt(HitsKey) < HitsToLearn)
            Fade(1);
    }

    public override void Hide() => Fade(0);

    public override void Cleanup() => Hide();

    protected override void OnCreated() => signalBus.Subscribe<FinisherTimed>(finisher =>
    {
        if (!Tutorial.IsInLesson && finisher.Perfect)
            preferences.SaveKey(HitsKey, preferences.GetInt(HitsKey) + 1);
    });

    private void Fade(float alpha)
    {
        Host.Current.Tweens.Kill(Group);
        Group.FadeTo(alpha, FadeTime);
    }
}
