/*
 * Fades a canvas group in or out, ignoring calls that ask for the state it already has.
 */
namespace MorvaneWorld.Ar;

/// <summary>A tip with a fade animation.</summary>
public sealed class ArProblemPanel : Component
{
    private const float FADE_TIME = 0.5f;

    public required CanvasGroup Group { get; init; }

    public NotTrackingReason Reason { get; init; }

    public bool Shown { get; private set; }

    public void Show() => Fade(true);

    public void Hide() => Fade(false);

    private void Fade(bool isShown)
    {
        if (isShown == Shown)
            return;
        Shown = isShown;
        // Ends an unfinished fade in the other direction, which would otherwise change the same
        // group simultaneously.
        Host.Current.Tweens.Kill(Group);
        Group.FadeTo(isShown ? 1 : 0, FADE_TIME);
    }
}
