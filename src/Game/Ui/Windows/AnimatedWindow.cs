namespace MorvaneWorld.Ui;

/// <summary>
/// A window that is shown, hidden and closed by the animator triggers "Show", "Hide" and "Close". The last two clips must call
/// <see cref="HideAnimationEnd"/> and <see cref="CloseAnimationEnd"/>. Without such a trigger the window disappears immediately.
/// </summary>
public abstract class AnimatedWindow<T> : Window<T>
    where T : class, IWindowContent
{
    private bool isHiding;

    public Animator? Animator
    {
        get => field ??= GetComponent<Animator>();
        init;
    }

    public override void Show()
    {
        isHiding = false;
        base.Show();
        if (IsShownNow)
            Animator.TryTrigger(AnimatorHashes.Show);
    }

    public override void Hide()
    {
        if (!IsShownNow)
        {
            base.Hide();
            return;
        }

        isHiding = true;
        BeginHiding();
        if (!Animator.TryTrigger(AnimatorHashes.Hide))
            HideAnimationEnd();
    }

    public void HideAnimationEnd()
    {
        if (!isHiding)
            return;
        isHiding = false;
        FinishHiding();
    }

    public override bool Close()
    {
        if (CloseWhileWaiting() || IsClosingNow || !IsShownNow)
            return true;
        BeginClosing();
        if (!Animator.TryTrigger(AnimatorHashes.MenuClose))
            CloseAnimationEnd();
        return true;
    }

    public void CloseAnimationEnd()
    {
        if (!IsShownNow || !IsClosingNow)
            return;
        IsClosingNow = false;
        End(isForced: false);
    }

    public override void ForceClose()
    {
        isHiding = false;
        Animator?.ResetAnimatorTriggers();
        base.ForceClose();
    }

    protected override void OnInitialized()
    {
    }
}
