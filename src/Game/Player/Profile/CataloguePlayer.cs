/*
 * Answers questions about gender, level and owned skills by asking the profile and skills.
 */
namespace MorvaneWorld.Player;

internal sealed class CataloguePlayer(IPlayerData data, IPlayerSkills skills) : ICataloguePlayer
{
    public Gender Gender => data.Gender;

    public int GetLevel() => data.GetLevel();

    public bool HasSkill(int id) => skills.GetOwnedSkills().Exists(skill => skill.Id == id);
}
