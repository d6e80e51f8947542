/*
 * Translates signals about mechanics, cutscenes, finishers, signs and tutorials into one
 * visibility event, which EnviroUI applies to the button. It keeps no state, so the latest signal
 * wins.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Enviro;

/// <summary>Determines when the surrender button is visible: while a mechanic runs and nothing else needs the player's attention.</summary>
public sealed class SurrenderButtonStateSource
{
    public SurrenderButtonStateSource(SignalBus signalBus)
    {
        signalBus.Subscribe<EnviroMechanicStarted>(() => Announce(true));
        signalBus.Subscribe<EnviroMechanicEnded>(() => Announce(false));
        signalBus.Subscribe<CutsceneStarted>(() => Announce(false));
        signalBus.Subscribe<FinisherStarted>(() => Announce(false));
        // Can arrive after EnviroMechanicEnded. SurrenderButton.Show then ignores the request.
        signalBus.Subscribe<FinisherEnded>(() => Announce(true));
        signalBus.Subscribe<FinisherTimedOut>(() => Announce(true));
        signalBus.Subscribe<SignsModuleToggledSignal>(signs => Announce(!signs.IsEnabled));
        // Only enabling hides the button. Disabling announces nothing, so it stays hidden until
        // another signal shows it.
        signalBus.Subscribe<ToggleTutorialCustomizationNode>(customization =>
        {
            if (customization.IsEnabled)
                Announce(false);
        });
    }

    public event Action<bool>? ToggleButtonVisibilityChange;

    private void Announce(bool isShown) => ToggleButtonVisibilityChange?.Invoke(isShown);
}
