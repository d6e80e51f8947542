using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Story;

namespace MorvaneWorld.Combat;

/// <summary>The idle state. No module receives input; after a while without input it requests the fight help.</summary>
public sealed class PlayerIdleAction(PlayerCharacter player, FightSettings settings, IFactDatabaseModule facts, SignalBus signalBus)
    : StateAction
{
    private readonly float helpDelay =
        facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0 ? settings.ShowHelpDelay : settings.ShowHelpInTutorialDelay;

    /// <summary>Scaled seconds in this state, without pauses of the fight.</summary>
    private float idleTime;

    public override void OnEnter()
    {
        idleTime = 0;
        player.Input.CurrentInputModule = null;
    }

    public override void OnUpdate()
    {
        var hadHelp = idleTime >= helpDelay;
        idleTime += Host.Current.Clock.FrameTime;
        if (!hadHelp && idleTime >= helpDelay)
            signalBus.SafeFire(new FightHelpRequested());
    }

    public override void OnExit() => signalBus.SafeFire(new HideFightHelp());
}
