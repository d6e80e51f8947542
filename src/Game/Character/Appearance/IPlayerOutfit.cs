using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Character;

/// <summary>Who the avatar is and what it wears.</summary>
public interface IPlayerOutfit
{
    Gender Gender { get; }

    Sword? Sword { get; }

    Armor? Armor { get; }

    Head? Head { get; }
}

/// <summary>What the player has put on.</summary>
public sealed class EquippedOutfit(IPlayerData player, IPlayerInventory inventory) : IPlayerOutfit
{
    public Gender Gender => player.Gender;

    public Sword? Sword => inventory.EquippedSword;

    public Armor? Armor => inventory.EquippedArmor;

    public Head? Head => inventory.SelectedHead;
}
