/*
 * Wraps other equipment and adds inventory bookkeeping for bombs. The properties read and write
 * the wrapped object, except CombatEffects, which is a list held here. Bookkeeping happens only
 * between StartUsing and StopUsing, while the handler is subscribed to BombUsed; neither call is
 * forwarded to the wrapped equipment.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Removes consumables used in the fight from the player's inventory, and reports them to the server.</summary>
public sealed class InventorableFightEquipment(
    IFightEquipment fightEquipment,
    IPlayerInventory playerInventory,
    List<CombatEffect> combatEffects,
    SignalBus signalBus,
    IClientWorker clientWorker) : IFightEquipment
{
    public Armor? Armor
    {
        get => fightEquipment.Armor;
        set => fightEquipment.Armor = value;
    }

    public Bomb? Bomb
    {
        get => fightEquipment.Bomb;
        set => fightEquipment.Bomb = value;
    }

    public int BombQuantity
    {
        get => fightEquipment.BombQuantity;
        set => fightEquipment.BombQuantity = value;
    }

    public List<ScriptableSign> Signs
    {
        get => fightEquipment.Signs;
        set => fightEquipment.Signs = value;
    }

    public List<Skill> Skills
    {
        get => fightEquipment.Skills;
        set => fightEquipment.Skills = value;
    }

    public Sword? Sword
    {
        get => fightEquipment.Sword;
        set => fightEquipment.Sword = value;
    }

    public List<CombatEffect> CombatEffects { get; set; } = combatEffects;

    public void StartUsing() => signalBus.Subscribe<BombUsed>(OnBombUsed);

    public void StopUsing() => signalBus.Unsubscribe<BombUsed>(OnBombUsed);

    private void OnBombUsed(BombUsed used)
    {
        playerInventory.OwnedBombs.Remove(used.Bomb, 1);
        // Only the server request depends on an equipped bomb. With none, the inventory and the
        // quantity still go down.
        if (Bomb is { } bomb)
            clientWorker.Send(new ThrowBombRequest(bomb.Id));
        // Goes through the property, so the wrapped equipment's count changes too, for example
        // from 3 to 2.
        BombQuantity--;
    }
}
