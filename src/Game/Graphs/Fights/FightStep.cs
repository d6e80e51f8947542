/*
 * Gives a script the two exits of a fight and the values it leaves behind, and lets a wait observe
 * its pending response. Each value wraps a lambda, so a script can pass it on while it is being
 * built, before the node has a player or enemy. PrepareFightNode falls back to these values when a
 * later fight names this step as its Previous.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>A fight step in a script: its two exits, and values that are available after the fight.</summary>
public sealed class FightStep(GraphBuilder g, PrepareFightNode preparation, FightNode node) : IObservable
{
    event Action? IObservable.ObservedValueChanged
    {
        add => node.ObservedValueChanged += value;
        remove => node.ObservedValueChanged -= value;
    }

    bool IObservable.ObservedValue => node.ObservedValue;

    public FightNode Node => node;

    public Out<IResult?> Result => new(() => node.Result);

    public Out<PlayerCharacter> Player => new(() => node.Player);

    public Out<Enemy> Enemy => new(() => node.Enemy);

    /// <summary>The monster's model. Available when the fight has been prepared.</summary>
    public Out<SceneObject> GameObject => new(() => preparation.Fight.GetEnemy()!.GetGameObject());

    public Out<float> PlayerHpLeft => new(() => node.Player.HealthModule.CurrentHP);

    public Out<float> PlayerMaxHp => new(() => node.Player.HealthModule.MaxHp);

    /// <summary>
    /// A player without a signs module yields the configured cooldown, the same value that a fight
    /// without a previous one starts with.
    /// </summary>
    public Out<float> SignsCurrentCooldown => new(() => SignsCooldown?.GetCurrentCooldown() ?? Config.SignCastCooldown);

    public Out<float> SignsMaxCooldown => new(() => SignsCooldown?.GetMaxCooldown() ?? Config.SignCastCooldown);

    /// <summary>
    /// Without a bomb module this is 0 while the maximum is the configured cooldown, matching the
    /// defaults in PrepareFightNode.
    /// </summary>
    public Out<float> BombCurrentCooldown => new(() => BombCooldown?.GetCurrentCooldown() ?? 0);

    public Out<float> BombMaxCooldown => new(() => BombCooldown?.GetMaxCooldown() ?? Config.BombCooldown);

    private ICombatConfigData Config => node.Graph.Resolve<ICombatConfigData>();

    private CooldownController? SignsCooldown => node.Player.GetModule<SignsModule>()?.CooldownController;

    private CooldownController? BombCooldown => node.Player.GetModule<Bomb3DModule>()?.CooldownController;

    /// <summary>Without a branch, the script continues after a win.</summary>
    public GraphBuilder Won(Action? branch = null) => g.From(node.Win, branch);

    public GraphBuilder Lost(Action? branch = null) => g.From(node.Lose, branch);
}
