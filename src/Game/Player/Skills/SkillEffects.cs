using MorvaneWorld.Combat;
using MorvaneWorld.Data;

namespace MorvaneWorld.Player;

/// <summary>Gives the player what their skills unlock: signs, uses of the sword, recipes, room for potions.</summary>
public sealed class SkillEffects
{
    private readonly IPlayerSkills skills;
    private readonly Container container;
    private readonly List<UtilityEffect> applied = [];

    public SkillEffects(IPlayerSkills skills, Container container, SignalBus signalBus)
    {
        (this.skills, this.container) = (skills, container);
        signalBus.Subscribe<PlayerSkillsSynchronizedSignal>(ApplyAnew);
        signalBus.Subscribe<SkillUnlocked>(unlocked => Apply(unlocked.Skill));
    }

    /// <summary>Taken back before they are given, so that nothing counts twice however often the skills come.</summary>
    private void ApplyAnew()
    {
        foreach (var effect in applied)
            effect.Remove(container);
        applied.Clear();
        foreach (var skill in skills.GetOwnedSkills())
            Apply(skill);
    }

    private void Apply(Skill skill)
    {
        foreach (var effect in skill.UtilityEffects)
        {
            if (effect.Time != ApplyTime.OnSkillUnlock)
                continue;
            effect.Apply(container);
            applied.Add(effect);
        }
    }
}
