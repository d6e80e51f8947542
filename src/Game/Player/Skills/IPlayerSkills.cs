using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Data;

namespace MorvaneWorld.Player;

/// <summary>What the player has learnt.</summary>
public interface IPlayerSkills
{
    PlayerStorage<Skill> OwnedSkills { get; }

    void Initialize();

    /// <summary>Learns a skill, if the player may.</summary>
    bool TryAddSkill(int skillId);

    List<Skill> GetOwnedSkills();

    /// <summary>Any skill of the catalogue, learnt or not.</summary>
    bool TryGetSkill(int id, [NotNullWhen(true)] out Skill? skill);
}
