using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

/// <summary>The skills that the player has learned.</summary>
public interface IPlayerSkills
{
    PlayerStorage<Skill> OwnedSkills { get; }

    void Initialize();

    /// <summary>Adds a skill if the player meets its requirements.</summary>
    bool TryAddSkill(int skillId);

    List<Skill> GetOwnedSkills();

    /// <summary>Returns any skill of the catalogue, learned or not.</summary>
    bool TryGetSkill(int id, [NotNullWhen(true)] out Skill? skill);
}
