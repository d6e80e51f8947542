using MorvaneWorld.Player;

namespace MorvaneWorld.Comics;

/// <summary>The appearance of the player in a picture.</summary>
public sealed record PlayerLook(string Head, string Armor, Gender Gender)
{
    public static PlayerLook Of(IPlayerData player, IPlayerInventory inventory) =>
        new(inventory.SelectedHead?.Slug ?? "", inventory.EquippedArmor?.Slug ?? "", player.Gender);

    /// <summary>Addresses may have been converted to lower case.</summary>
    public static PlayerLook Parse(string text) =>
        text.Split(',') is [var head, var armor, var gender] ? new(head, armor, Enum.Parse<Gender>(gender, ignoreCase: true)) : new("", "", Gender.Male);

    public override string ToString() => $"{Head},{Armor},{Gender}";
}
