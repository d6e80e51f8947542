/*
 * Maintains the player's learned skills and applies the utility effects that are due when a skill
 * is added. Initialize replaces the whole set with the server's list, TryAddSkill checks the
 * requirements locally, and OnSkillAcquired handles the server's answer about a single skill. All
 * three go through AddSkill. The signal fired afterwards decides whether SkillEffects reapplies
 * everything or applies just the new skill.
 */
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

public sealed class PlayerSkills : IPlayerSkills
{
    private readonly Container container;
    private readonly IIntStorage<Skill> catalogue;
    private readonly ISynchronizer synchronizer;
    private readonly SignalBus signalBus;

    /// <param name="container">Resolves the services that skill effects change.</param>
    public PlayerSkills(
        PlayerStorage<Skill> ownedSkills, IIntStorage<Skill> catalogue, ISynchronizer synchronizer, SignalBus signalBus, Container container)
    {
        OwnedSkills = ownedSkills;
        this.container = container;
        this.catalogue = catalogue;
        this.synchronizer = synchronizer;
        this.signalBus = signalBus;
        signalBus.Subscribe<MethodMessage<AcquireSkillResponse>>(OnSkillAcquired);
    }

    public PlayerStorage<Skill> OwnedSkills { get; }

    public void Initialize() => synchronizer.Synchronize<GetSkillsResponse>(Method.GetSkills, answer =>
    {
        // Without an answer, the skills already held stay as they are.
        if (answer is null)
            return;
        // Emptied first, so that skills missing from the server's list do not remain.
        OwnedSkills.Clear();
        foreach (var id in answer.Data.Skills)
        {
            if (TryGetSkill(id, out var skill))
                AddSkill(skill);
        }

        // Fired once, after the loop, because SkillEffects reads the complete set of owned skills
        // when it receives this.
        signalBus.SafeFire(new PlayerSkillsSynchronizedSignal());
    });

    public bool TryAddSkill(int skillId)
    {
        // AddSkill changes state, so it must stand last and run only when the checks have passed.
        // It also makes the result false for a skill that is already owned.
        if (!TryGetSkill(skillId, out var skill) || !skill.IsUnlocked() || !skill.HasFulfilledPrerequisities() || !AddSkill(skill))
            return false;
        signalBus.SafeFire(new PlayerSkillsSynchronizedSignal());
        return true;
    }

    public List<Skill> GetOwnedSkills() => OwnedSkills.GetAllItems();

    public bool TryGetSkill(int id, [NotNullWhen(true)] out Skill? skill) => catalogue.TryGetValue(id, out skill);

    private void OnSkillAcquired(MethodMessage<AcquireSkillResponse> answer)
    {
        // Input is released before the result is examined, so that a refused request does not
        // leave it blocked.
        signalBus.SafeFire(new UnblockInput(this));
        if (!answer.Data.Success || !TryGetSkill(answer.Data.Skill, out var skill) || !AddSkill(skill))
            return;
        signalBus.SafeFire(new SkillUnlocked(skill));
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.SkillUnlock));
    }

    /// <summary>A skill can be added only once. Otherwise its effects would be applied twice.</summary>
    private bool AddSkill(Skill skill)
    {
        if (OwnedSkills.ContainsItem(skill))
            return false;
        OwnedSkills.Add(skill, 1);
        foreach (var effect in skill.UtilityEffects)
        {
            // Effects with another time are not applied here. SkillEffects handles those marked
            // OnSkillUnlock.
            if (effect.Time == ApplyTime.OnAdded)
                effect.Apply(container);
        }

        return true;
    }
}
