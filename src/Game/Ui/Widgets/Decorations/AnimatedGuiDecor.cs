namespace MorvaneWorld.Ui;

/// <summary>
/// An element with an animation for showing and hiding, by the states "Show", "Shown", "Hide" and "Hidden" of its animator.
/// </summary>
public class AnimatedGuiDecor : Component
{
    private int currentHash = AnimatorHashes.Hidden;

    public Animator? Animator { get; init; }

    public virtual void Show()
    {
        if (currentHash != AnimatorHashes.Shown && currentHash != AnimatorHashes.Show)
            TryPlayAnimation(AnimatorHashes.Show);
    }

    public virtual void ShowImmediate() => TryPlayAnimation(AnimatorHashes.Shown);

    public virtual void Hide()
    {
        if (currentHash != AnimatorHashes.Hidden && currentHash != AnimatorHashes.Hide)
            TryPlayAnimation(AnimatorHashes.Hide);
    }

    public virtual void HideImmediate() => TryPlayAnimation(AnimatorHashes.Hidden);

    public void TryPlayAnimation(int stateHash)
    {
        Animator?.Play(stateHash);
        currentHash = stateHash;
    }
}
