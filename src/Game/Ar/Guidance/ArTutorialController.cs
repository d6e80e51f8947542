using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>The tutorial on finding a floor. Detection is paused while it is open.</summary>
public sealed class ArTutorialController : Component
{
    [Inject] private SignalBus signalBus = null!;

    public required SceneObject TutorialCanvas { get; init; }

    public required SlidesPanel SlidesPanel { get; init; }

    /// <summary>One page indicator per page.</summary>
    public required IReadOnlyList<Graphic> NavImages { get; init; }

    public required Color ActiveAlpha { get; init; }

    public required Color InactiveAlpha { get; init; }

    /// <summary>Shows the next page. On the last page it closes the tutorial.</summary>
    public required Button NextButton { get; init; }

    public required Label NextText { get; init; }

    private bool IsOnLastPage => SlidesPanel.CurrentPanel == NavImages.Count - 1;

    private void Construct()
    {
        signalBus.Subscribe<ArTutorialShow>(Show);
        signalBus.Subscribe<ArTutorialClosed>(Hide);
        SlidesPanel.OnTransitionEnd += UpdateNavIcons;
        NextButton.OnClick(() =>
        {
            // Closed by the signal, so that the back key handling is informed too.
            if (IsOnLastPage)
                signalBus.SafeFire(new ArTutorialClosed());
            else
                SlidesPanel.TransitionToByIndex(SlidesPanel.CurrentPanel + 1);
        });
    }

    private void Show()
    {
        TutorialCanvas.ActiveSelf = true;
        SlidesPanel.Toggle(true);
        SlidesPanel.Reset();
        UpdateNavIcons(0);
        signalBus.SafeFire(new PauseDetectionSignal());
        signalBus.SafeFire(new DirectFadeEnviroUi(false));
    }

    private void Hide()
    {
        if (!TutorialCanvas.ActiveSelf)
            return;
        TutorialCanvas.ActiveSelf = false;
        signalBus.SafeFire(new ResumeDetectionSignal());
        signalBus.SafeFire(new DirectFadeEnviroUi(true));
    }

    private void UpdateNavIcons(int index)
    {
        for (var i = 0; i < NavImages.Count; i++)
            NavImages[i].Color = i == index ? ActiveAlpha : InactiveAlpha;
        NextText.Text = Texts.Translate(index == NavImages.Count - 1 ? "UI/AR/TUTORIAL/START" : "COMMON/CONTINUE");
    }
}
