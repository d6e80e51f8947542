namespace MorvaneWorld.Ui;

/// <summary>
/// An element with an animation for showing and hiding, by the states "Show", "Shown", "Hide" and "Hidden" of its animator.
/// </summary>
public class AnimatedGuiDecor : Component
{
    private static readonly int ShowState = Animator.Hash("Show");
    private static readonly int ShownState = Animator.Hash("Shown");
    private static readonly int HideState = Animator.Hash("Hide");
    private static readonly int HiddenState = Animator.Hash("Hidden");
    private int currentHash = HiddenState;

    public Animator? Animator { get; init; }

    public virtual void Show()
    {
        if (currentHash != ShownState && currentHash != ShowState)
            TryPlayAnimation(ShowState);
    }

    public virtual void ShowImmediate() => TryPlayAnimation(ShownState);

    public virtual void Hide()
    {
        if (currentHash != HiddenState && currentHash != HideState)
            TryPlayAnimation(HideState);
    }

    public virtual void HideImmediate() => TryPlayAnimation(HiddenState);

    public void TryPlayAnimation(int stateHash)
    {
        Animator?.Play(stateHash);
        currentHash = stateHash;
    }
}
