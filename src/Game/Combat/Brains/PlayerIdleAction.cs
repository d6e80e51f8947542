using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Story;

namespace MorvaneWorld.Combat;

/// <summary>The idle state. No module receives input; after a while without input it requests the fight help.</summary>
public sealed class PlayerIdleAction(PlayerCharacter player, FightSettings settings, IFactDatabaseModule facts, SignalBus signalBus)
    : StateAction
{
    private readonly float helpDelay =
        facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0 ? settings.ShowHelpDelay : settings.ShowHelpInTutorialDelay;

    private double helpTime;

    public override void OnEnter()
    {
        helpTime = Host.Current.Clock.GameTime + helpDelay;
        player.Input.CurrentInputModule = null;
    }

    public override void OnUpdate()
    {
        if (Host.Current.Clock.GameTime < helpTime)
            return;
        helpTime = double.PositiveInfinity;
        signalBus.SafeFire(new FightHelpRequested());
    }

    public override void OnExit() => signalBus.SafeFire(new HideFightHelp());
}
