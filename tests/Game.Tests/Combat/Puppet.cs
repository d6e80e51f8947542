/*
 * Gives the combat tests a character that consists of health and effects and is driven by calling
 * Update.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Tests.Game.Combat;

/// <summary>A character with only health and effects.</summary>
public sealed class Puppet : MorvaneWorld.Combat.Character
{
    public Puppet(float health = 100, float maxHealth = 100, int defense = 0, params CombatEffect[] effects)
    {
        // Signals is set by its initializer before this body runs, so it can be passed on here.
        AddModule(Health = new HealthModule(maxHealth, health, this, Signals, new Chance(1)) { Defense = defense });
        AddModule(new EffectModule(effects, this));
    }

    public SignalBus Signals { get; } = new();

    public HealthModule Health { get; }

    /// <summary>
    /// Throws so that a test fails visibly if an effect needs a scene object.
    /// </summary>
    public override SceneObject GetGameObject() => throw new NotSupportedException();

    public override float GetEngageTime() => 0;

    protected override void OnUpdateInternal(float deltaTime) => UpdateModules(deltaTime);
}
