using MorvaneWorld.Story;

namespace MorvaneWorld.Comics;

/// <summary>Skips the comic when the button or a key is held. A ring at the pointer, or in place of the button, shows the progress.</summary>
public sealed class CutsceneSkipPanel : Component, IPointerDown, IPointerUp
{
    public const float CutsceneSkipDuration = 0.9f;

    private static readonly Key[] SkipKeys = [Key.Space, Key.Return, Key.Escape];

    [Inject] private IInputController input = null!;
    [Inject] private SignalBus signalBus = null!;
    private bool cutsceneEnded;
    private float? secondsHeld;

    /// <summary>Null while the pointer is held.</summary>
    private Key? heldKey;

    public required SceneObject SkipButton { get; init; }

    public required Image SkipIndicator { get; init; }

    /// <summary>The parent of the indicator. It follows the pointer.</summary>
    public required RectTransform IndicatorRoot { get; init; }

    private void Construct()
    {
        signalBus.Subscribe<CutsceneStarted>(() => SetEnded(false));
        signalBus.Subscribe<CutsceneEnded>(() => SetEnded(true));
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!cutsceneEnded && secondsHeld is null)
            ShowHold(0);
    }

    public void OnPointerUp(PointerEvent pointer) => ShowHold(null);

    protected override void OnUpdate()
    {
        var keys = Host.Current.Input;
        if (secondsHeld is null)
        {
            // A key that is still held from the talk before does not count.
            var key = Array.FindIndex(SkipKeys, Shortcut.IsPressed);
            if (cutsceneEnded || key < 0)
                return;
            heldKey = SkipKeys[key];
        }
        else if (heldKey is { } held && !keys.IsHeld(held))
        {
            ShowHold(null);
            return;
        }

        ShowHold((secondsHeld ?? 0) + Host.Current.Clock.UnscaledFrameTime);
        if (secondsHeld >= CutsceneSkipDuration)
            signalBus.SafeFire(new SkipCutscene());
    }

    private void SetEnded(bool ended)
    {
        cutsceneEnded = ended;
        ShowHold(null);
    }

    private void ShowHold(float? seconds)
    {
        secondsHeld = seconds;
        if (seconds is null)
            heldKey = null;
        SkipButton.ActiveSelf = seconds is null && !cutsceneEnded;
        IndicatorRoot.Object.ActiveSelf = seconds is not null;
        if (seconds is { } held)
        {
            SkipIndicator.FillAmount = held / CutsceneSkipDuration;
            IndicatorRoot.Position = heldKey is null ? input.RealPointerPosition : new Vector3(((RectTransform)SkipButton.Transform).ScreenRect.Center, 0);
        }
    }
}
