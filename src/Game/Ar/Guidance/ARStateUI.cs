/*
 * Guides the player through floor detection with two clocks that OnUpdate advances. The detection
 * clock runs towards the offer of 3D and restarts when the first plane is found, when the panel
 * for a too small plane appears and whenever the device is not detecting. The tip clock measures
 * how long a tracking tip has outlived its reason. The prompt's buttons either save the choice of
 * 3D and leave AR, or restart detection.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Ar;

/// <summary>UI for finding a floor: a hint, tips for each reason of lost tracking, and finally an offer to switch to 3D.</summary>
public sealed class ARStateUI : Component
{
    [Inject] private IArDevice device = null!;
    [Inject] private IARState arState = null!;
    [Inject] private IBehaviourGraphModule graphs = null!;
    [Inject] private SignalBus signalBus = null!;
    private ArProblemPanel? shownTip;
    private bool hasSeenPlane;
    private bool wasPostPlanePanelShown;
    private float detectionTime;
    private float tipTime;

    public required ArSettings Settings { get; init; }

    /// <summary>Opens the tutorial again.</summary>
    public required Button HelpButton { get; init; }

    public required SceneObject BottomText { get; init; }

    public required IReadOnlyList<ArProblemPanel> ProblemTips { get; init; }

    /// <summary>Shown when the plane does not become large enough.</summary>
    public required ArProblemPanel PostPlanePanel { get; init; }

    public required SceneObject SwitchPrompt { get; init; }

    public required Button SwitchButton { get; init; }

    public required Button CancelButton { get; init; }

    /// <summary>No mechanic is queued before a plane is found, so the type of encounter is read from the main event.</summary>
    private bool MayOffer3D => !arState.ForcedAr && graphs.MainEventTracker?.MainEventOrigin != MainEventOrigin.Presentation;

    protected override void OnUpdate()
    {
        HelpButton.Object.ActiveSelf = device.IsDetecting;
        BottomText.ActiveSelf = device.IsDetecting && !hasSeenPlane;
        if (!device.IsDetecting)
        {
            detectionTime = 0;
            // Called in every frame without detection, which costs little because a hidden panel
            // ignores further calls to Hide.
            HideProblemTip();
            return;
        }

        var seconds = Host.Current.Clock.FrameTime;
        detectionTime += seconds;
        if (device.NotTrackingReason is not (NotTrackingReason.None or NotTrackingReason.Initializing))
            ShowProblemTip(device.NotTrackingReason);
        else if (shownTip is not null && (tipTime += seconds) > Settings.ProblemTipTime)
            HideProblemTip();

        if (hasSeenPlane && !wasPostPlanePanelShown && detectionTime > Settings.TimeToProblemAfterFirstPlane)
        {
            // Must precede Show, because it hides the post-plane panel as well.
            HideProblemTip();
            detectionTime = 0;
            wasPostPlanePanelShown = true;
            PostPlanePanel.Show();
        }
        else if (MayOffer3D && detectionTime > (hasSeenPlane ? Settings.MaxTimeWithPostPlaneProblem : Settings.MaxDetectionTime))
        {
            // Pauses detection. Once the device reports that, the clock returns to 0 and the
            // prompt is not raised again in each frame.
            SwitchToNonArPrompt();
        }
    }

    private void Construct(IPersistentDataController preferences)
    {
        signalBus.Subscribe<PlaneFoundSignal>(HandlePlaneFoundSignal);
        HelpButton.OnClick(() => signalBus.SafeFire(new ArTutorialShow()));
        CancelButton.OnClick(CancelSwitchToNonAR);
        SwitchButton.OnClick(() =>
        {
            SwitchPrompt.ActiveSelf = false;
            // Saved before the signal, so that a handler which reads the key finds the new choice.
            preferences.SaveKey(EnviroSettings.AR_MODE_KEY, false);
            signalBus.SafeFire(new ToggleARMode(false));
        });
    }

    private void SwitchToNonArPrompt()
    {
        SwitchPrompt.ActiveSelf = true;
        signalBus.SafeFire(new PauseDetectionSignal());
        signalBus.SafeFire(new DirectFadeEnviroUi(false));
    }

    private void CancelSwitchToNonAR()
    {
        SwitchPrompt.ActiveSelf = false;
        // A reset instead of a mere resume: FootprintsController, for one, drops its plane on this
        // signal.
        signalBus.SafeFire(new ResetDetectionSignal());
        signalBus.SafeFire(new DirectFadeEnviroUi(true));
    }

    private void ShowProblemTip(NotTrackingReason reason)
    {
        tipTime = 0;
        // Leaves a matching tip alone, so that it is not hidden and faded in anew in each frame.
        if (shownTip?.Reason == reason)
            return;
        HideProblemTip();
        // Stays null for a reason without a tip; the previous tip is hidden all the same.
        shownTip = ProblemTips.FirstOrDefault(tip => tip.Reason == reason);
        shownTip?.Show();
    }

    private void HideProblemTip()
    {
        shownTip?.Hide();
        shownTip = null;
        PostPlanePanel.Hide();
    }

    private void HandlePlaneFoundSignal()
    {
        if (hasSeenPlane)
            return;
        hasSeenPlane = true;
        // The time spent without a plane must not count towards the limits that apply from now on.
        detectionTime = 0;
        HideProblemTip();
    }
}
