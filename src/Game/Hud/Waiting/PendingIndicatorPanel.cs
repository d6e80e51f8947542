using MorvaneWorld.Enviro;

namespace MorvaneWorld.Hud;

/// <summary>
/// Blocks input while any request is pending. Shows a spinner after a short delay, and a text after a longer one.
/// A small icon in the corner shows overdue responses without blocking.
/// </summary>
public sealed class PendingIndicatorPanel : Component
{
    private const float INDICATOR_SHOW_DELAY = 0.5f;
    private const float BLOCKER_SHOW_DELAY = 0.75f;
    private const float BLOCKER_TEXT_SHOW_DELAY = 3f;
    private const float FADE_TIME = 0.2f;

    private readonly HashSet<object> blockers = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<object> triggers = new(ReferenceEqualityComparer.Instance);
    [Inject] private SignalBus signalBus = null!;
    private float blockedFor;
    private float pendingFor;
    private bool isEncounterRunning;
    private bool isExplained;
    private bool isPopupShown;
    private bool isModuleStarting;

    /// <summary>Fills the screen and stops the pointer.</summary>
    public required CanvasGroup Blocker { get; init; }

    public required CanvasGroup BlockerText { get; init; }

    public required CanvasGroup Indicator { get; init; }

    /// <summary>
    /// Not during encounters, and not behind a popup or a screen that explains why no response comes: all of them handle input themselves.
    /// </summary>
    private bool CanBeShown => !isEncounterRunning && !isExplained && !isPopupShown;

    protected override void OnUpdate()
    {
        var passed = Host.Current.Clock.UnscaledFrameTime;
        blockedFor = blockers.Count > 0 ? blockedFor + passed : 0f;
        pendingFor = triggers.Count > 0 ? pendingFor + passed : 0f;
        Fade(Blocker, blockedFor >= BLOCKER_SHOW_DELAY, passed);
        // The loading screen has a text of its own for slow modules.
        Fade(BlockerText, blockedFor >= BLOCKER_TEXT_SHOW_DELAY && !isModuleStarting, passed);
        // During an encounter the blocker is not shown, so that this is the only sign of a lost connection.
        Fade(Indicator, pendingFor >= INDICATOR_SHOW_DELAY && (blockers.Count == 0 || isEncounterRunning), passed);
        Blocker.Object.ActiveSelf = CanBeShown && (blockers.Count > 0 || Blocker.Alpha > 0f);
        Indicator.Object.ActiveSelf = Indicator.Alpha > 0f;
    }

    private static void Fade(CanvasGroup group, bool isShown, float passed) =>
        group.Alpha += (isShown ? passed : -passed) / FADE_TIME;

    private void Construct()
    {
        signalBus.Subscribe<ShowPendingIndicator>(signal => triggers.Add(signal.Trigger));
        signalBus.Subscribe<HidePendingIndicator>(signal => triggers.Remove(signal.Trigger));
        signalBus.Subscribe<BlockInput>(AddInputBlocker);
        signalBus.Subscribe<UnblockInput>(RemoveInputBlocker);
        signalBus.Subscribe<EnviroMechanicStarted>(() => Refresh(ref isEncounterRunning, true));
        signalBus.Subscribe<EnviroMechanicEnded>(() => Refresh(ref isEncounterRunning, false));
        signalBus.Subscribe<EnviroMechanicInterrupted>(() => Refresh(ref isEncounterRunning, false));
        signalBus.Subscribe<ToggleTimeoutBlockerSignal>(signal => Refresh(ref isExplained, signal.ShowBlocker));
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(() => Refresh(ref isExplained, true));
        signalBus.Subscribe<PopupCoversGame>(popup => Refresh(ref isPopupShown, popup.Value));
        signalBus.Subscribe<BlockLoaderSignal>(signal => isModuleStarting = signal.Block);
        Blocker.Alpha = 0f;
        BlockerText.Alpha = 0f;
        Indicator.Alpha = 0f;
        Blocker.Object.ActiveSelf = Indicator.Object.ActiveSelf = false;
    }

    private void AddInputBlocker(BlockInput signal)
    {
        if (signal.ShowsAtOnce)
        {
            blockedFor = Math.Max(blockedFor, BLOCKER_SHOW_DELAY);
            Blocker.Alpha = 1f;
        }

        if (!blockers.Add(signal.Value) || blockers.Count > 1)
            return;
        Blocker.BlocksPointer = true;
        Blocker.Object.ActiveSelf = CanBeShown;
        signalBus.SafeFire(new PreventGUIBack(this));
    }

    private void RemoveInputBlocker(UnblockInput signal)
    {
        if (!blockers.Remove(signal.Value) || blockers.Count > 0)
            return;
        // Input is allowed again while the blocker fades out.
        Blocker.BlocksPointer = false;
        signalBus.SafeFire(new AllowGUIBack(this));
    }

    private void Refresh(ref bool reason, bool value)
    {
        reason = value;
        Blocker.Object.ActiveSelf = CanBeShown && blockers.Count > 0;
    }
}
