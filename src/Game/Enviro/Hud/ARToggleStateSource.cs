using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Enviro;

/// <summary>
/// Determines when the AR toggle is visible. Switching restarts the graph, so the toggle is hidden from the first hit of each fight, and in
/// a nest for all following fights.
/// </summary>
public sealed class ARToggleStateSource
{
    private readonly IARState arState;
    private bool isBackgroundLoaded;
    private bool isInNest;
    private bool wasHit;

    public ARToggleStateSource(IARState arState, SignalBus signalBus)
    {
        this.arState = arState;
        signalBus.Subscribe<EnviroUnloaded>(() => isInNest = false);
        signalBus.Subscribe<NestFightStarted>(() => isInNest = true);
        signalBus.Subscribe<BackgroundLoaded>(() => OnBackground(isLoaded: true));
        signalBus.Subscribe<BackgroundUnloaded>(() => OnBackground(isLoaded: false));
        signalBus.Subscribe<EnviroMechanicStarted>(() => Announce(!(isInNest && wasHit)));
        signalBus.Subscribe<EnviroMechanicEnded>(() => Announce(false));
        signalBus.Subscribe<CutsceneStarted>(() => Announce(false));
        signalBus.Subscribe<OnHit>(() =>
        {
            wasHit = true;
            Announce(false);
        });
        signalBus.Subscribe<ToggleTutorialCustomizationNode>(customization =>
        {
            if (customization.IsEnabled)
                Announce(false);
        });
    }

    public event Action<bool>? ToggleButtonVisibilityChange;

    private void OnBackground(bool isLoaded)
    {
        isBackgroundLoaded = isLoaded;
        wasHit = false;
        Announce(isLoaded);
    }

    private void Announce(bool isShown) => ToggleButtonVisibilityChange?.Invoke(isShown && isBackgroundLoaded && !arState.ForcedAr);
}
