/*
 * Ranks items by adding up weights. Criteria turns the monster and the current conditions into a
 * list of criteria, and Score sums the weights that an item's table holds for them.
 * CalculatePriority builds the criteria once, scores each candidate against them, and drops those
 * without a positive score.
 */
using MorvaneWorld.Player;
using MorvaneWorld.World;
using Criterion = MorvaneWorld.Protocol.StaticData.Container.AutoEquip.Type;
using WeatherCode = MorvaneWorld.Protocol.GetWeatherResponse.WeatherCode;

namespace MorvaneWorld.Encounter;

/// <summary>Rates items for a fight by monster, player rank, time of day and weather.</summary>
public sealed class AutoEquipController(
    IEnumStorage<ItemTypeIds, AutoEquipPriorities> priorities, WeatherModule weather, IWorldProgress worldProgress)
{
    private static readonly Dictionary<Family.ID, Criterion> Families = new()
    {
        [Family.ID.GhastrilID] = Criterion.FamilyGhastril,
        [Family.ID.ScalekineID] = Criterion.FamilyScalekine,
        [Family.ID.BrutekinID] = Criterion.FamilyBrutekin,
        [Family.ID.HybridID] = Criterion.FamilyHybrid,
        [Family.ID.ElementalID] = Criterion.FamilyElemental,
        [Family.ID.AncielID] = Criterion.FamilyAnciel,
        [Family.ID.SpecterID] = Criterion.FamilySpecter,
        [Family.ID.InsectoidID] = Criterion.FamilyInsectoid,
        [Family.ID.VampireID] = Criterion.FamilyVampire,
        [Family.ID.CursedID] = Criterion.FamilyCursed,
    };

    private static readonly Dictionary<Vulnerability.Type, Criterion> Vulnerabilities = new()
    {
        [Vulnerability.Type.Fire] = Criterion.AttackFire,
        [Vulnerability.Type.Silver] = Criterion.AttackSilver,
        [Vulnerability.Type.Steel] = Criterion.AttackSteel,
        [Vulnerability.Type.Kinetic] = Criterion.AttackKinetic,
        [Vulnerability.Type.Fast] = Criterion.AttackFast,
        [Vulnerability.Type.Strong] = Criterion.AttackStrong,
        [Vulnerability.Type.Nullsteel] = Criterion.AttackNullsteel,
    };

    /// <summary>Returns the candidates with a score above zero, best first. Empty while the weather is unknown.</summary>
    public List<T> CalculatePriority<T>(IEnumerable<T> candidates, Monster monster) where T : Item
    {
        if (weather.CurrentWeatherConditions is not { } conditions)
            return [];
        // Stored as an array, because the lazy iterator would otherwise run again for each
        // candidate.
        var criteria = Criteria(monster, conditions).ToArray();
        // The sort is stable, so candidates with equal scores keep their incoming order, which
        // decides the first one.
        return
        [
            .. from item in candidates
               let score = Score(item, criteria)
               where score > 0
               orderby score descending
               select item,
        ];
    }

    /// <summary>
    /// An item with weights 3 for AttackFire and 2 for Night scores 5 against a monster vulnerable
    /// to fire at night, and 3 by day. Without a table for its type, or an entry in it, an item
    /// scores 0 and is filtered out. A criterion that occurs twice counts twice.
    /// </summary>
    private int Score(Item item, Criterion[] criteria) =>
        priorities.TryGetValue(item.GetItemType(), out var table) && table.ItemsList.TryGetValue(item.Id, out var weights)
            ? criteria.Sum(criterion => weights.GetValueOrDefault(criterion))
            : 0;

    /// <summary>Values without a criterion map to 0, which has no weight in any table.</summary>
    private IEnumerable<Criterion> Criteria(Monster monster, WeatherConditions conditions)
    {
        foreach (var vulnerability in monster.Vulnerabilities)
            yield return Vulnerabilities.GetValueOrDefault(vulnerability.DamageType);
        yield return Families.GetValueOrDefault(monster.Family.Id);
        // Difficulty ids start at 1 and are added as an offset: id 3 gives Difficulty1 + 2, so the
        // difficulty criteria must stay consecutive in the enum. Without a rank or a known
        // difficulty, no such criterion is added.
        if (worldProgress.CurrentMorvaneRank is { } rank && monster.TryGetMonsterDifficulty(rank.Type, out var difficulty) && difficulty.Id > 0)
            yield return Criterion.Difficulty1 + (difficulty.Id - 1);
        yield return conditions.TimeOfDay == TimeOfDay.Night ? Criterion.Night : Criterion.Day;
        // Exactly one weather criterion is added. Snow and thunderstorms count as rain, and codes
        // not named here as normal weather.
        yield return conditions.Code switch
        {
            WeatherCode.Rain or WeatherCode.Drizzle or WeatherCode.Snow or WeatherCode.Thunderstorm => Criterion.WeatherRain,
            WeatherCode.Atmosphere => Criterion.WeatherFog,
            _ => Criterion.WeatherNormal,
        };
    }
}
