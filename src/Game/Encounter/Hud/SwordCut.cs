/*
 * Plays a sword hit's animation over the point that was hit. Both public methods end in the
 * private Play, which places the effect at once and sets the animator trigger after a delay;
 * Cleanup cancels a trigger that is still waiting.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>The screen effect of a sword hit.</summary>
public sealed class SwordCut : Component
{
    /// <summary>
    /// On a screen 1000 units wide and high, the effect stays within 420 to 580 across and 420 to
    /// 620 in height.
    /// </summary>
    private static readonly Rect Box = new(0.42f, 0.42f, 0.16f, 0.2f);

    [Inject] private FightSettings settings = null!;
    [Inject] private ICameraSource cameras = null!;

    /// <summary>Needs a trigger per swipe direction, and "Finisher".</summary>
    public required Animator Animator { get; init; }

    public void Play(SwipeDirection direction, Vector3 position)
    {
        if (direction != SwipeDirection.None)
            Play(AnimatorHashes.HashByDirection[direction], position);
    }

    public void PlayFinisher(Vector3 position) => Play(AnimatorHashes.FinisherTriggerName, position);

    public void Cleanup() => Host.Current.Tweens.Kill(this);

    private void Play(int trigger, Vector3 position)
    {
        this.Rect.PlaceOver(position, cameras.CurrentCamera, Box);
        Tween.Call(settings.HitInfoDelay, () => Animator.SetTrigger(trigger)).Unscaled().Of(this);
    }
}
