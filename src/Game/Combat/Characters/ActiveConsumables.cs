using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>The oils and potions that are currently active.</summary>
public sealed class ActiveConsumables(IPlayerModifiers modifiers, IIntStorage<Oil> oils, IIntStorage<PlayerModifier> catalogue)
{
    public IEnumerable<Oil> Oils => Of(ItemTypeIds.Oils).Select(active => oils.Find(active.UsedItemId)).OfType<Oil>();

    public IEnumerable<CombatEffect> PotionEffects =>
        Of(ItemTypeIds.Potions).SelectMany(active => catalogue.TryGetValue(active.Id, out var record) ? record.Effects : []);

    /// <summary>Increases the effects of potions by this fraction. Other effects keep their power.</summary>
    public void ImprovePotions(IEnumerable<CombatEffect> effects, float fraction)
    {
        var ofPotions = PotionEffects.ToHashSet();
        foreach (var effect in effects)
            effect.SetFactor(ofPotions.Contains(effect) ? 1 + fraction : 1);
    }

    private IEnumerable<ExpiringPlayerModifier> Of(ItemTypeIds type) => modifiers.Modifiers.Where(active => active.UsedItemTypeId == type);
}
