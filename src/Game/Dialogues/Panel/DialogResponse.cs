namespace MorvaneWorld.Dialogues;

/// <summary>A button of the <see cref="DialogPanel"/>. It can be clicked once, after it has been faded in.</summary>
public sealed class DialogResponse : Component
{
    private const float FadeInTime = 0.2f, FadeOutTime = 0.14f, SelectedTime = 0.22f, ScaleEndSize = 1.05f;

    [Inject] private SignalBus signalBus = null!;
    private Action? onClick;
    private Tween? fade;
    private Tween? flash;

    public required Label ResponseLabel { get; init; }

    public required Button ResponseButton { get; init; }

    public required CanvasGroup Group { get; init; }

    /// <summary>Shows the number that chooses the response.</summary>
    public Label? NumberLabel { get; init; }

    /// <summary>Visible while the arrow keys have selected the response.</summary>
    public Graphic? Frame { get; init; }

    /// <summary>Highlighted briefly when the button is clicked.</summary>
    public required Graphic ResizableBackground { get; init; }

    public bool IsAnimating => fade is { IsDone: false } || flash is { IsDone: false };

    /// <summary>Whether the button can be clicked.</summary>
    public bool IsOffered => onClick is not null && Group.BlocksPointer;

    private void Construct()
    {
        ResponseButton.Clicked.Add(OnPressed);
        CleanUp();
    }

    /// <summary>Clicks pass through the button until it has been faded in.</summary>
    public void FadeIn(float delay, Action clicked)
    {
        ResetOnClickAction();
        flash?.Kill();
        Object.ActiveSelf = true;
        onClick = clicked;
        ResizableBackground.Alpha = 0;
        FadeTo(1, FadeInTime).Delay(delay).OnComplete(() => Group.BlocksPointer = onClick is not null);
    }

    public void OnSelected()
    {
        ResetOnClickAction();
        flash = Tween.To(() => 0f, ShowFlash, 1f, SelectedTime).Ease(Ease.OutSine).Unscaled().Of(this).OnComplete(OnNotSelected);
    }

    public void OnNotSelected()
    {
        ResetOnClickAction();
        if (Object.ActiveSelf)
            FadeTo(0, FadeOutTime);
    }

    public void ResetOnClickAction()
    {
        onClick = null;
        Group.BlocksPointer = false;
    }

    public void ShowFrame(bool isShown) => Frame?.Enabled = isShown;

    public void CleanUp()
    {
        ResetOnClickAction();
        fade?.Kill();
        flash?.Kill();
        Object.ActiveSelf = false;
        Group.Alpha = 0;
        ResizableBackground.Alpha = 0;
    }

    private Tween FadeTo(float alpha, float seconds)
    {
        fade?.Kill();
        return fade = Group.FadeTo(alpha, seconds).Ease(Ease.OutCubic).Unscaled();
    }

    private void ShowFlash(float progress)
    {
        ResizableBackground.Alpha = 1 - progress;
        ResizableBackground.Transform.LocalScale = new(float.Lerp(1, ScaleEndSize, progress));
    }

    private void OnPressed()
    {
        if (!IsOffered)
            return;
        signalBus.SafeFire(new VibrateSignal(HapticKind.LightImpact));
        onClick!();
    }
}
