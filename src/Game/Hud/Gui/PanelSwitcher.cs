using MorvaneWorld.News;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>
/// Switches full-screen panels; the map is the default. The previous panel fades out while the next one fades in, which avoids flicker. So
/// does a panel whose place a window takes.
/// </summary>
public sealed class PanelSwitcher
{
    private readonly IReadOnlyList<IGuiPanel> panels;
    private readonly Func<bool> isStoryRunning;
    private readonly SignalBus signalBus;

    /// <summary>Hidden as soon as the current panel is completely visible.</summary>
    private readonly List<IGuiPanel> leaving = [];

    /// <summary>The window in front, if it takes the place of a panel.</summary>
    private IWindow? replacement;
    private bool hadReplacement;
    private Action? onNextMapShow;

    /// <param name="isStoryRunning">While it returns true, new panels open only when the map is shown again.</param>
    public PanelSwitcher(IReadOnlyList<IGuiPanel> panels, Func<bool> isStoryRunning, SignalBus signalBus)
    {
        this.panels = panels;
        this.isStoryRunning = isStoryRunning;
        this.signalBus = signalBus;
        signalBus.Subscribe<MedallionPressAcceptedSignal>(() => AreSensesOpen = true);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(signal => AreSensesOpen = signal.IsEnabled);
        signalBus.Subscribe<WindowShownSignal>(shown => replacement = shown.Window.HidesPanel ? shown.Window : null);
        // Not only when all windows are closed, because the next one may take a moment to appear.
        signalBus.Subscribe<WindowClosed>(closed => replacement = closed.Window == replacement ? null : replacement);
    }

    public IGuiPanel? Current { get; private set; }

    public GUIPanelIdentifier CurrentIdentifier => Current?.PanelIdentifier ?? GUIPanelIdentifier.None;

    public bool IsOnMap => CurrentIdentifier == GUIPanelIdentifier.Map;

    /// <summary>Also true while senses mode fades in or out.</summary>
    public bool AreSensesOpen { get; private set; }

    /// <summary>Whether another panel would open immediately.</summary>
    public bool CanSwitch => !AreSensesOpen && !isStoryRunning();

    /// <summary>Only the latest action is kept.</summary>
    public void OnNextMapShow(Action? action) => onNextMapShow = action;

    public void Open(OpenPanelSignal signal)
    {
        if (signal.PanelIdentifier == GUIPanelIdentifier.NewsHubWindow)
        {
            signalBus.SafeFire(new ShowWindow(new NewsHubWindowData(PlayWelcomeSfx: false), hideCurrentWindow: true));
            return;
        }

        if (Find(signal.PanelIdentifier) is not { } panel)
        {
            Log.Warning($"There is no panel {signal.PanelIdentifier}.");
            return;
        }

        if (AreSensesOpen)
        {
            onNextMapShow = () => Open(signal);
            signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: false));
            return;
        }

        if (panel == Current)
        {
            panel.TryShow(signal.AdditionalData);
            return;
        }

        if (IsOnMap)
            Current!.Hide();
        else if (Current is not null)
            leaving.Add(Current);
        // Opened again while it fades out, it fades in anew.
        if (leaving.Remove(panel))
            panel.Hide();
        if (isStoryRunning())
            onNextMapShow = () => ShowNewPanel(panel, signal.AdditionalData);
        else
            ShowNewPanel(panel, signal.AdditionalData);
    }

    /// <summary>Runs the pending action when the map is visible without a new request.</summary>
    public bool TryRunPending()
    {
        if (onNextMapShow is not { } action)
            return false;
        onNextMapShow = null;
        action();
        return true;
    }

    public void Update()
    {
        if (Current is not { Initialized: true })
            return;
        var entrance = Current.Entrance;
        if (replacement is not null && !IsOnMap)
            entrance?.GiveWayTo(replacement.Canvas.Object.Require<CanvasGroup>());
        // Such a window disappears at once. If the panel faded in then, the map would be visible for a moment.
        else if (hadReplacement && replacement is null)
            entrance?.Finish();
        hadReplacement = replacement is not null;
        if (leaving.Count == 0)
            return;
        if (entrance is { IsPlaying: true })
        {
            foreach (var panel in leaving)
            {
                // The second click of a double click is not for a button that disappears.
                panel.Canvas?.TakesPointer = false;
                panel.Entrance?.GiveWayTo(entrance.Front);
            }

            return;
        }

        foreach (var panel in leaving)
        {
            panel.Hide();
            panel.QueueClose();
        }

        leaving.Clear();
    }

    /// <summary>The skills are a tab of the character panel.</summary>
    private IGuiPanel? Find(GUIPanelIdentifier identifier) => panels.FirstOrDefault(
        panel => panel.PanelIdentifier == (identifier == GUIPanelIdentifier.Skills ? GUIPanelIdentifier.Character : identifier));

    private void ShowNewPanel(IGuiPanel panel, GUIPanelData? data)
    {
        Current = panel;
        panel.Show(data);
        signalBus.SafeFire(new MapToggled(IsOnMap));
    }
}
