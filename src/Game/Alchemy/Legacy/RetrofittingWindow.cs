/*
 * Presents the result of converting old brewing stations. The data record holds the stations and
 * adds up their rewards by currency; the window turns them into a list of names and one line for
 * each of two currencies.
 */
namespace MorvaneWorld.Alchemy;

/// <param name="Brewers">One entry per converted station.</param>
public sealed record RetrofittingWindowData(IReadOnlyList<RetrofittingBrewerModel> Brewers) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => 0;

    /// <summary>
    /// Rewards of 50 and 100 in the asked currency and 30 in another give 150. Without a match the
    /// sum is 0, which hides the line in ShowReward.
    /// </summary>
    public int RewardIn(CurrencyType currency) =>
        Brewers.Where(model => model.ClaimRewardCurrencyId == (int)currency).Sum(model => model.ClaimReward);
}

/// <summary>Shows which stations of the old system were converted, and the compensation.</summary>
public sealed class RetrofittingWindow : ScrollableWindow<RetrofittingWindowData>
{
    public required Label ItemsText { get; init; }

    public required Label SoftCurrencyText { get; init; }

    public required Label HardCurrencyText { get; init; }

    public required Button OkButton { get; init; }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        OkButton.OnClick(() => Close());
    }

    protected override void LoadData(RetrofittingWindowData data)
    {
        var names = data.Brewers.Select(model => Texts.Translate("ITEMS/NAMES/BREWERS/" + model.Slug.ToUpperInvariant()));
        // Empty names are left out and equal ones listed once, while the rewards count every
        // station: three stations, two of them with the same name, give two bullets but the sum of
        // three rewards.
        ItemsText.Text =
            string.Join('\n', names.Where(name => name.Length > 0).Distinct().Select(name => $"{InlineIconTags.BulletIconTag} {name}"));
        ShowReward(SoftCurrencyText, data.RewardIn(CurrencyType.SoftCurrency), InlineIconTags.SOFT_CURRENCY_TAG);
        ShowReward(HardCurrencyText, data.RewardIn(CurrencyType.HardCurrency), InlineIconTags.HARD_CURRENCY_TAG);
        base.LoadData(data);
    }

    private static void ShowReward(Label line, int amount, string icon)
    {
        // A reward of zero hides the whole line instead of showing a 0.
        line.Object.ActiveSelf = amount > 0;
        line.Text = $"{Texts.Number(amount)} {icon}";
    }
}
