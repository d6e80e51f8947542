using MorvaneWorld.Data;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>Opens the bestiary on the tab of this monster and shows what is known of it.</summary>
public sealed class BestiaryPanelData(Monster? monster = null) : GUIPanelData
{
    public Monster? Monster { get; } = monster;

    public override int GetShowTabIndex() => Monster is null ? 0 : Monster.Rarity - 1;
}
