/*
 * Sets the nest title and the formatted gold amount, then leaves experience, loot and trophy to
 * the base class.
 */
namespace MorvaneWorld.Encounter;

public sealed class NestWinWindow : BaseWinWindow<NestWinData>
{
    public required Label GoldText { get; init; }

    protected override void LoadData(NestWinData data)
    {
        Parts.Title.Text = Texts.Translate("UI/PANELS/COMBAT_END/NEST_CLEARED");
        GoldText.Text = $"{Texts.Number(data.Rewards.Gold)} {InlineIconTags.SOFT_CURRENCY_TAG}";
        base.LoadData(data);
    }
}
