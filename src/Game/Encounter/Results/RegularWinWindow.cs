/*
 * Starts with a general win title, which an animation event replaces with the monster's name,
 * preceded by a rarity icon if it has a rarity.
 */
namespace MorvaneWorld.Encounter;

public sealed class RegularWinWindow : BaseWinWindow<CombatWinData>
{
    /// <summary>Animation event of the window.</summary>
    public void SetMonsterName()
    {
        if (Data?.Monster is { } monster)
            Parts.Title.Text = (monster.RaritySettings is { } rarity ? InlineIconTags.GetRarityIcon(rarity.Slug) + " " : "") + monster.Name;
    }

    protected override void LoadData(CombatWinData data)
    {
        Parts.Title.Text = Texts.Translate("UI/PANELS/COMBAT_END/WIN_TITLE");
        base.LoadData(data);
    }
}
