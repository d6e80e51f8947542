using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Data;

/// <summary>One of the currencies of the game.</summary>
public sealed record Currency(ItemTypeIds ItemTypeID, int ItemID)
{
    public CurrencyType Type => (CurrencyType)ItemID;

    /// <summary>Its picture inside a text.</summary>
    public string InLineIconTag => Type switch
    {
        CurrencyType.HardCurrency => InlineIconTags.HARD_CURRENCY_TAG,
        CurrencyType.SoftCurrency => InlineIconTags.SOFT_CURRENCY_TAG,
        _ => "",
    };

    /// <summary>What the shop says to somebody who has too little of it.</summary>
    public string GetCurrencyOfferHeadline() => Offer("HEADLINE");

    public string GetCurrencyOfferTitle() => Offer("TITLE");

    private string Offer(string part) => Type switch
    {
        CurrencyType.HardCurrency => Texts.Translate($"UI/PANELS/HARD_CURRENCY_OFFER/{part}"),
        CurrencyType.SoftCurrency => Texts.Translate($"UI/PANELS/GOLD_OFFER/{part}"),
        _ => "",
    };
}

/// <summary>A currency as something to look at: with name, text and picture.</summary>
public sealed class CurrencyItem(ItemIcons? icons = null) : Item(icons);
