/*
 * Maps the item used for a summoning to its SummonSource, testing for the tutorial scroll's id
 * before the general scroll case, which would otherwise hide it.
 */
namespace MorvaneWorld.Poi;

public static class ItemHelper
{
    /// <summary>What a summoning by this item counts as.</summary>
    public static SummonSource GetSummonSourceByItemType(int itemId, ItemTypeIds itemType, IGameConfigData gameConfig) => itemType switch
    {
        ItemTypeIds.Skill => SummonSource.Skill,
        ItemTypeIds.SummoningScroll when itemId == gameConfig.TutorialSummoningScrollId => SummonSource.InitSpawnAfterTutorial,
        ItemTypeIds.SummoningScroll => SummonSource.SummoningScroll,
        _ => SummonSource.Unspecified,
    };
}
