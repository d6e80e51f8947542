namespace MorvaneWorld.Analytics;

/// <summary>The player's profile has changed.</summary>
public sealed record CharacterInfoAnalyticsEvent;

/// <param name="Rarity">1 common, 2 rare, 3 legendary.</param>
/// <param name="Level">The tier of knowledge that was reached.</param>
public sealed record TrophyUnlockedAnalyticsEvent(string Slug, int Rarity, int Level);

public sealed record PlayerLevelUpAnalyticsEvent(int NewLevel);

public sealed record SeasonContractDoneAnalyticsEvent(int Id);

/// <summary>A lasting property of the player, such as their level.</summary>
public sealed record UserPropertyEvent(string Name, string Value);
