/*
 * Shows the outcome of a purchase as a title, a text and, when something was bought, its icon and
 * count. LoadData treats a null Purchasable as the sign that there is nothing to picture and no
 * reward sound to play, and CleanUp unloads the icon.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Shop;

/// <param name="Purchasable">What was bought; null for a failure or a pending payment.</param>
public sealed record TransactionInfoWindowData(string PopupTitle, string PopupDescription, Purchasable? Purchasable = null) : IWindowContent
{
    public bool ShowableDuringEnviro => true;
}

/// <summary>The result of a purchase.</summary>
public sealed class TransactionInfoWindow : AnimatedWindow<TransactionInfoWindowData>
{
    public required Label TitleLabel { get; init; }

    public required Label InfoLabel { get; init; }

    public required SceneObject IconContainer { get; init; }

    public required OfferIcon Icon { get; init; }

    public required CountBadge Quantity { get; init; }

    protected override void LoadData(TransactionInfoWindowData data)
    {
        TitleLabel.Text = data.PopupTitle.ToUpper(Texts.Culture);
        InfoLabel.Text = data.PopupDescription;
        IconContainer.ActiveSelf = data.Purchasable is not null;
        if (data.Purchasable is { } bought)
        {
            Icon.Load(bought);
            // Bundles, and offers with information like a bundle's, get no count; for the rest
            // DisplayQuantity decides whether a quantity of one is shown.
            if (bought.IsBundle || bought.HasBundleLikeInfo)
                Quantity.Hide();
            else
                Quantity.SetGain(bought.Quantity, showOne: bought.DisplayQuantity);
            PlaySFX([AudioEventTag.ContractsCollectReward]);
        }

        base.LoadData(data);
    }

    protected override void CleanUp() => Icon.Unload();
}
