namespace MorvaneWorld.Protocol;

/// <summary>Item types. Item ids are unique only within a type, so messages contain both.</summary>
public enum ItemTypeIds
{
    Unspecified = 0,
    Ingredients = 1,
    Bombs = 2,
    Potions = 3,
    Oils = 4,
    Lures = 5,
    SensesPotions = 6,
    Consumables = 7,
    Armors = 8,
    Swords = 9,
    Currencies = 10,
    Bag = 11,
    Brewer = 12,
    Skill = 13,
    PlayerModifiers = 14,
    Pack = 15,
    SummoningScroll = 16,
    HardCurrency = 17,
    BasicStat = 18,
    StatBundle = 19,
    MorvaneRank = 20,
}
