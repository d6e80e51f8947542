using MorvaneWorld.Backend;
using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Graphs;

/// <summary>Puts together what the player takes into a fight.</summary>
public sealed class Armoury(
    IPlayerInventory inventory, IPlayerSkills skills, PlayerModifiersModule modifiers, SignalBus signalBus, IClientWorker client)
{
    /// <summary>What the player wears and knows, without a bomb.</summary>
    public FightEquipment Own() =>
        new(inventory.EquippedSword, null, [.. inventory.OwnedSigns], 0, inventory.EquippedArmor, skills.GetOwnedSkills())
        {
            CombatEffects = modifiers.GetActiveEffects(),
        };

    /// <summary>The player's choice among their own things: each bomb that is thrown leaves the bag.</summary>
    public IFightEquipment FromInventory(CombatPreparationCompletedSignal choice, IReadOnlyList<ScriptableSign>? signs = null)
    {
        var equipment = Chosen(choice);
        if (signs is not null)
            equipment.Signs = [.. signs];
        return Consuming(equipment);
    }

    /// <summary>The player's choice among what a script offers; it costs nothing.</summary>
    public IFightEquipment FromOffer(CombatPreparationCompletedSignal choice, IEnumerable<Bomb> offeredBombs)
    {
        var equipment = Chosen(choice);
        equipment.BombQuantity = offeredBombs.Count(bomb => bomb.Slug == choice.Bomb?.Slug);
        return equipment;
    }

    /// <summary>With as many bombs as the player owns, taken from the bag as they are thrown.</summary>
    public IFightEquipment Consuming(FightEquipment equipment)
    {
        equipment.BombQuantity = equipment.Bomb is { } bomb ? inventory.GetItemAmount(ItemTypeIds.Bombs, bomb.Id) : 0;
        return new InventorableFightEquipment(equipment, inventory, equipment.CombatEffects, signalBus, client);
    }

    private FightEquipment Chosen(CombatPreparationCompletedSignal choice)
    {
        var equipment = Own();
        (equipment.Sword, equipment.Bomb) = (choice.Sword ?? equipment.Sword, choice.Bomb);
        return equipment;
    }
}
