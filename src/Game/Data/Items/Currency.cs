namespace MorvaneWorld.Data;

/// <summary>A currency of the game.</summary>
public sealed record Currency(ItemTypeIds ItemTypeID, int ItemID)
{
    public CurrencyType Type => (CurrencyType)ItemID;

    /// <summary>The currency's icon tag for texts.</summary>
    public string InLineIconTag => Type switch
    {
        CurrencyType.HardCurrency => InlineIconTags.HARD_CURRENCY_TAG,
        CurrencyType.SoftCurrency => InlineIconTags.SOFT_CURRENCY_TAG,
        _ => "",
    };

    /// <summary>Returns the shop's headline for a player who cannot afford something.</summary>
    public string GetCurrencyOfferHeadline() => Offer("HEADLINE");

    public string GetCurrencyOfferTitle() => Offer("TITLE");

    private string Offer(string part) => Type switch
    {
        CurrencyType.HardCurrency => Texts.Translate($"UI/PANELS/HARD_CURRENCY_OFFER/{part}"),
        CurrencyType.SoftCurrency => Texts.Translate($"UI/PANELS/GOLD_OFFER/{part}"),
        _ => "",
    };
}

/// <summary>A currency as an item with name, description and icon.</summary>
public sealed class CurrencyItem(ItemIcons? icons = null) : Item(icons);
