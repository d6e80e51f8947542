using MorvaneWorld.Character;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>Shows the character creation, in which the player selects a head and a name. The screen is black afterwards.</summary>
public sealed class PlayerCustomizationNode : StepNode
{
    public PlayerCustomizationNode() => StageChange = new(Sets: StageState.OnBlack);

    public override void EnterNode()
    {
        var signalBus = Graph.Signals;
        var player = Graph.Resolve<PlayerModule>();
        var fade = Graph.Resolve<FadeController>();
        // Also runs if the graph is interrupted, because the player must be able to walk again.
        Waits.OnEnd(() =>
        {
            signalBus.SafeFire(new ToggleTutorialCustomizationNode(false));
            signalBus.SafeFire(new HidePlayerCloak());
            signalBus.SafeFire(new PreventWalkingSignal(false));
        });
        signalBus.SafeFire(new ToggleTutorialCustomizationNode(true));
        var creation = new TutorialCharacterPanelData(OnClosed) { FadeOut = onBlack => fade.FadeToBlack(onBlack, disableBrain: false) };
        signalBus.SafeFire(new ShowWindow(creation, hideCurrentWindow: true));
        player.Resume();
        signalBus.SafeFire(new PreventWalkingSignal(true));
        fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);

        void OnClosed()
        {
            if (Graph.CurrentNode != this)
                return;
            // If the window was closed early, the empty place behind it would be seen.
            fade.FadeToBlack(null, disableBrain: false, duration: 0);
            player.Hide();
            Graph.Resolve<PlayerStates>().ChangeState(PlayerState.Enviro);
            MoveOn();
        }
    }
}
