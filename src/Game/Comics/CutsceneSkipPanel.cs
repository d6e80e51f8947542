using MorvaneWorld.Core;
using MorvaneWorld.Story;

namespace MorvaneWorld.Comics;

/// <summary>Skips the comic when the button is held. A ring at the pointer shows the progress.</summary>
public sealed class CutsceneSkipPanel : Component, IPointerDown, IPointerUp
{
    public const float CutsceneSkipDuration = 0.9f;

    [Inject] private IInputController input = null!;
    [Inject] private SignalBus signalBus = null!;
    private bool cutsceneEnded;
    private float? secondsHeld;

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
        if (secondsHeld is null)
            return;
        ShowHold(secondsHeld + Host.Current.Clock.UnscaledFrameTime);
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
        SkipButton.ActiveSelf = seconds is null && !cutsceneEnded;
        IndicatorRoot.Object.ActiveSelf = seconds is not null;
        if (seconds is { } held)
        {
            SkipIndicator.FillAmount = held / CutsceneSkipDuration;
            IndicatorRoot.Position = input.RealPointerPosition;
        }
    }
}
