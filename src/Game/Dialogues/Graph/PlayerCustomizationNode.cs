using MorvaneWorld.Character;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>Shows the character creation, in which the player selects a head and a name.</summary>
public sealed class PlayerCustomizationNode : StepNode
{
    public PlayerCustomizationNode() => StageChange = new(Clears: StageState.OnBlack);

    public override void EnterNode()
    {
        var signalBus = Graph.Signals;
        var player = Graph.Resolve<PlayerModule>();
        // Also runs if the graph is interrupted, because the player must be able to walk again.
        Waits.OnEnd(() =>
        {
            signalBus.SafeFire(new ToggleTutorialCustomizationNode(false));
            signalBus.SafeFire(new HidePlayerCloak());
            signalBus.SafeFire(new PreventWalkingSignal(false));
        });
        signalBus.SafeFire(new ToggleTutorialCustomizationNode(true));
        signalBus.SafeFire(new ShowWindow(new TutorialCharacterPanelData(OnClosed), hideCurrentWindow: true));
        player.Resume();
        signalBus.SafeFire(new PreventWalkingSignal(true));
        Graph.Resolve<FadeController>().FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);

        void OnClosed()
        {
            if (Graph.CurrentNode != this)
                return;
            player.Hide();
            Graph.Resolve<PlayerStates>().ChangeState(PlayerState.Enviro);
            MoveOn();
        }
    }
}
