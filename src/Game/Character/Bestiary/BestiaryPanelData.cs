namespace MorvaneWorld.Character;

/// <summary>Opens the bestiary. With a monster, opens the tab of its rarity and its details.</summary>
public sealed class BestiaryPanelData(Monster? monster = null) : GUIPanelData
{
    public Monster? Monster { get; } = monster;

    public override int GetShowTabX() => Monster is null ? 0 : Monster.Rarity - 1;
}
