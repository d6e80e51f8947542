using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The gender, head and equipment that an avatar shows.</summary>
public interface IPlayerOutfit
{
    Gender Gender { get; }

    Sword? Sword { get; }

    Armor? Armor { get; }

    Head? Head { get; }
}

/// <summary>The outfit of the player's own character.</summary>
public sealed class EquippedOutfit(IPlayerData player, IPlayerInventory inventory) : IPlayerOutfit
{
    public Gender Gender => player.Gender;

    public Sword? Sword => inventory.EquippedSword;

    public Armor? Armor => inventory.EquippedArmor;

    public Head? Head => inventory.SelectedHead;
}
