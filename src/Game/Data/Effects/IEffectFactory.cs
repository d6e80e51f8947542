using ItemEffect = MorvaneWorld.Protocol.StaticData.Container.ItemEffect;

namespace MorvaneWorld.Data;

/// <summary>Creates effect objects from catalogue rows.</summary>
public interface IEffectFactory
{
    CombatEffect GetEffect(ItemEffect row);

    /// <summary>Splits a record's effects into combat and utility effects.</summary>
    /// <param name="types">The category of each effect: 1 is combat, 2 and 4 are utility, others are ignored.</param>
    (List<CombatEffect> Combat, List<UtilityEffect> Utility) GetEffectLists(
        IEnumerable<ItemEffect> rows, IReadOnlyDictionary<int, int> types);
}
