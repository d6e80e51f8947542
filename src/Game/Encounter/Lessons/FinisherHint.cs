using MorvaneWorld.Combat;
using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>
/// Says beside the monster when to click, at each finisher after the lessons until the player has hit the ring a few times. Only in a wide
/// window: in front of the monster it would cover the ring.
/// </summary>
public sealed class FinisherHint : Component
{
    private const string HitsKey = "FinishersHit";
    private const int HitsToLearn = 2;
    private const float FadeTime = 0.15f;

    [Inject] private SignalBus signalBus = null!;
    [Inject] private IPersistentDataController preferences = null!;

    public required CanvasGroup Group { get; init; }

    public required HintPlace Place { get; init; }

    /// <summary>Its lessons have hints of their own.</summary>
    public required EncounterTutorialUI Tutorial { get; init; }

    protected override void OnCreated()
    {
        signalBus.Subscribe<FinisherStarted>(() =>
        {
            if (!Tutorial.IsInLesson && ScreenMetrics.IsWide && preferences.GetInt(HitsKey) < HitsToLearn)
                Fade(1);
        });
        signalBus.Subscribe<FinisherTimed>(finisher =>
        {
            if (!Tutorial.IsInLesson && finisher.Perfect)
                preferences.SaveKey(HitsKey, preferences.GetInt(HitsKey) + 1);
        });
        signalBus.Subscribe<FinisherEnded>(() => Fade(0));
        signalBus.Subscribe<FinisherTimedOut>(() => Fade(0));
    }

    private void Fade(float alpha)
    {
        Host.Current.Tweens.Kill(Group);
        Group.FadeTo(alpha, FadeTime).Unscaled();
    }
}
