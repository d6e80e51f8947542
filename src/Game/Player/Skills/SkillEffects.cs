namespace MorvaneWorld.Player;

/// <summary>Applies what skills unlock: signs, sword techniques, recipes and potion slots.</summary>
public sealed class SkillEffects
{
    private readonly IPlayerSkills skills;
    private readonly Container container;
    private readonly List<UtilityEffect> applied = [];

    public SkillEffects(IPlayerSkills skills, Container container, SignalBus signalBus)
    {
        this.skills = skills;
        this.container = container;
        signalBus.Subscribe<PlayerSkillsSynchronizedSignal>(ReapplyAll);
        signalBus.Subscribe<SkillUnlocked>(unlocked => Apply(unlocked.Skill));
    }

    /// <summary>Reverts all effects before applying them, so that nothing is applied twice when skills are received again.</summary>
    private void ReapplyAll()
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
