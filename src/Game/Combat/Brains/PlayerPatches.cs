using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>Adds the adrenaline rush, which leads to the finisher. No other action is possible during it.</summary>
public sealed class AdrenalinePatch : BrainPatch<PlayerBrain>
{
    protected override void Patch(PlayerBrain brain)
    {
        var player = brain.Player;
        var sword = brain.Player.SwordModule;
        var finisher = brain.Container.Resolve<FightSettings>().FinisherSettings;
        var adrenaline = brain.Container.Create<AdrenalineModule>((Action)sword.GoToFinisher);
        var duringAdrenalineRush = false;
        player.AddModule(adrenaline);
        player.OnSwordAttackEndPoint = () => duringAdrenalineRush = adrenaline.TryEnterAdrenalineRush();

        var adrenalineState = new TaskNode("adrenaline")
            .After(brain.Time, () => finisher.Duration + finisher.EndOffsetDuration, brain.IdleState)
            .On(raise => sword.SwordActions.Subscribe(SwordEvent.FinisherTapped, raise), brain.IdleState);
        foreach (var state in (Node[])[brain.BombState, brain.IdleState, brain.AttackState, brain.SignsState])
            state.When(() => duringAdrenalineRush, adrenalineState);
        brain.IdleState.OnEnter += () => duringAdrenalineRush = false;
    }
}

/// <summary>Slows the game down almost to a stop while a sign is drawn, and shows a drawing hint.</summary>
public sealed class TutorialSignsPatch : BrainPatch<PlayerBrain>
{
    /// <summary>In seconds. After a failed attempt, a new player compares the shapes again.</summary>
    private const float ExtraDrawTime = 8;

    protected override void Patch(PlayerBrain brain)
    {
        var signs = brain.Player.SignsModule;
        signs.SignsModifiers.DrawTimeModifier.Increase(ExtraDrawTime);
        var signsBlockedInput = new TaskNode("Signs blocked input", brain.Container.Create<TutorialSignsDrawAction>(brain.Player))
            .On(raise => signs.DrawingResolved += raise, brain.IdleState)
            .When(() => !signs.IsEnabled, brain.IdleState);
        brain.SignsState.When(() => signs.IsEnabled, signsBlockedInput);
    }
}
