namespace MorvaneWorld.Player;

/// <summary>The player's level and the experience gathered inside it.</summary>
public interface ICharacterProgression
{
    int GetLevel();

    bool IsMaxLevel(int level);

    /// <summary>What it takes from the level before. Below and above the path its ends count.</summary>
    int GetSpecificLevelRequiredExperience(int level);

    int GetNextLevelRequiredExperience();

    int GetCurrentLeveLExperience();

    /// <summary>The first level that asks for at least so much.</summary>
    int GetLevelForExp(int exp);

    void AddXp(int xp);
}

/// <param name="XpProgress">From 0 to 1, on the way to the next level.</param>
public sealed record XpChanged(float XpProgress, int Level);
