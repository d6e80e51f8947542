using MorvaneWorld.Poi;

namespace MorvaneWorld.Player;

/// <summary>The player's current activity.</summary>
public enum PlayerState
{
    Map = 0,
    Enviro = 1,
    GUIPanel = 2,
    Senses = 3,
    Cutscene = 4,
    Fight = 5,
}

public readonly record struct PlayerStateChangedSignal(PlayerState OldState, PlayerState NewState);

/// <summary>Stores the player's current activity, and fires a signal when it changes.</summary>
public sealed class PlayerStates
{
    private readonly SignalBus signalBus;

    public PlayerStates(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        signalBus.Subscribe<PanelOpenedSignal>(OnPanelOpened);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(senses =>
        {
            // Leaving senses mode returns to a panel, which sets the state.
            if (senses.IsEnabled)
                ChangeState(PlayerState.Senses);
        });
        signalBus.Subscribe<EnviroUnloaded>(enviro =>
        {
            // A panel that has opened together with the map has already set the state.
            if (enviro.MechanicType != EnviroMechanicType.Presentation && State != PlayerState.GUIPanel)
                ChangeState(PlayerState.Map);
        });
    }

    public PlayerState State { get; private set; } = PlayerState.Map;

    /// <summary>Listeners still see the old state during the signal.</summary>
    public void ChangeState(PlayerState newState)
    {
        if (newState == State)
            return;
        signalBus.SafeFire(new PlayerStateChangedSignal(State, newState));
        State = newState;
    }

    public bool IsWithinMusicState() => State is PlayerState.Map or PlayerState.GUIPanel;

    public static bool WasMusicBlockedInState(PlayerState state) =>
        state is PlayerState.Enviro or PlayerState.Senses or PlayerState.Cutscene or PlayerState.Fight;

    private void OnPanelOpened(PanelOpenedSignal panel)
    {
        if (panel.Success)
            ChangeState(panel.PanelIdentifier == GUIPanelIdentifier.Map ? PlayerState.Map : PlayerState.GUIPanel);
    }
}
