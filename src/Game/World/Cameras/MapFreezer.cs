using MorvaneWorld.Player;

namespace MorvaneWorld.World;

/// <summary>
/// Replaces the map by its last picture, blurred, where it is only a background: behind panels and, in a wide window, behind everything that
/// dims it.
/// </summary>
public sealed class MapFreezer : ITickable
{
    /// <summary>
    /// In seconds. Windows can open in the same frame as the map, at the start and after a fight, when it has no complete picture yet. It is
    /// only blurred then.
    /// </summary>
    private const float CompletionTime = 1.5f;

    private PlayerState state;
    private bool isDimmed;
    private bool isPanelOpen;
    private float visibleTime;
    private float widening;

    public MapFreezer(SignalBus signalBus)
    {
        // The game may have been restarted from a panel or window.
        var scene = Host.Current.RenderScene;
        scene.IsFrozen = scene.IsBlurred = scene.KeepsFrozenPicture = false;
        signalBus.Subscribe<PlayerStateChangedSignal>(change => OnStateChanged(change.NewState));
        // Some windows take a moment to load, in which the map is dimmed already.
        signalBus.Subscribe<WindowOpeningSignal>(opening => isDimmed = opening.Content.DimsBackground);
        signalBus.Subscribe<WindowShownSignal>(shown => isDimmed = shown.Window.GetData() is not IWindowContent { DimsBackground: false });
        signalBus.Subscribe<AllWindowsClosedSignal>(() => isDimmed = false);
        signalBus.Subscribe<MapToggled>(toggled => isPanelOpen = !toggled.IsOn);
    }

    public void Tick()
    {
        if (state != PlayerState.Map)
            return;
        if (Host.Current.Screen.Widening != widening)
        {
            // The picture of a narrow window would be enlarged until nothing can be recognised.
            widening = Host.Current.Screen.Widening;
            visibleTime = 0;
        }

        var scene = Host.Current.RenderScene;
        if (!scene.IsCovered && visibleTime < CompletionTime)
            visibleTime += Host.Current.Clock.UnscaledFrameTime;
        // A panel that opens after a window may take a moment to appear.
        scene.IsBlurred = (isDimmed || (isPanelOpen && scene.IsBlurred)) && ScreenMetrics.IsWide;
        scene.IsFrozen = scene.IsBlurred && visibleTime >= CompletionTime;
    }

    private void OnStateChanged(PlayerState newState)
    {
        state = newState;
        if (state is not (PlayerState.Map or PlayerState.GUIPanel))
            visibleTime = 0;
        var scene = Host.Current.RenderScene;
        scene.IsBlurred = false;
        scene.IsFrozen = state == PlayerState.GUIPanel;
        // A panel can open a presentation or a comic. When it returns, the map is around it again.
        scene.KeepsFrozenPicture = state is not (PlayerState.Map or PlayerState.Senses);
    }
}
