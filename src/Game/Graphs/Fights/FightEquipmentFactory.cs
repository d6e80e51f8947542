using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;

namespace MorvaneWorld.Graphs;

/// <summary>Assembles the player's equipment for a fight.</summary>
public sealed class FightEquipmentFactory(
    IPlayerInventory inventory, IPlayerSkills skills, PlayerModifiersModule modifiers, SignalBus signalBus, IClientWorker client)
{
    /// <summary>The player's current equipment and skills, without bombs.</summary>
    public FightEquipment CurrentEquipment() =>
        new(inventory.EquippedSword, null, [.. inventory.OwnedSigns], 0, inventory.EquippedArmor, skills.GetOwnedSkills())
        {
            CombatEffects = modifiers.GetActiveEffects(),
        };

    /// <summary>Equipment selected from the player's inventory. Thrown bombs are removed from it.</summary>
    public IFightEquipment FromInventory(CombatPreparationCompletedSignal choice, IReadOnlyList<ScriptableSign>? signs = null)
    {
        var equipment = Chosen(choice);
        if (signs is not null)
            equipment.Signs = [.. signs];
        return Consuming(equipment);
    }

    /// <summary>Equipment selected from items that a script provides. Using them is free.</summary>
    public IFightEquipment FromOffer(CombatPreparationCompletedSignal choice, IEnumerable<Bomb> offeredBombs)
    {
        var equipment = Chosen(choice);
        equipment.BombQuantity = offeredBombs.Count(bomb => bomb.Slug == choice.Bomb?.Slug);
        return equipment;
    }

    /// <summary>Limits bombs to the number that the player owns. Thrown bombs are removed from the inventory.</summary>
    public IFightEquipment Consuming(FightEquipment equipment)
    {
        equipment.BombQuantity = equipment.Bomb is { } bomb ? inventory.GetItemAmount(ItemTypeIds.Bombs, bomb.Id) : 0;
        return new InventorableFightEquipment(equipment, inventory, equipment.CombatEffects, signalBus, client);
    }

    private FightEquipment Chosen(CombatPreparationCompletedSignal choice)
    {
        var equipment = CurrentEquipment();
        equipment.Sword = choice.Sword ?? equipment.Sword;
        equipment.Bomb = choice.Bomb;
        return equipment;
    }
}
