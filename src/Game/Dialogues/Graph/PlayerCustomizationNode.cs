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
        signalBus.SafeFire(new ShowWindow(new TutorialCharacterPanelData(OnClosed), hideCurrentWindow: true));
        player.Resume();
        signalBus.SafeFire(new PreventWalkingSignal(true));
        fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
        // At once, because the window disappears and the empty place behind it would be seen.
        Waits.Subscribe<CharacterCreationFinished>(() => fade.FadeToBlack(null, disableBrain: false, duration: 0));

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
