namespace MorvaneWorld.Player;

/// <summary>The player's level, and the experience within it.</summary>
public interface ICharacterProgression
{
    int GetLevel();

    bool IsMaxLevel(int level);

    /// <summary>Returns the experience required from the previous level. Levels outside of the range are clamped.</summary>
    int GetSpecificLevelRequiredExperience(int level);

    int GetNextLevelRequiredExperience();

    int GetCurrentLeveLExperience();

    /// <summary>Returns the first level that requires at least this experience.</summary>
    int GetLevelForExp(int exp);

    void AddXp(int xp);
}

/// <param name="XpProgress">Progress to the next level, from 0 to 1.</param>
public sealed record XpChanged(float XpProgress, int Level);
