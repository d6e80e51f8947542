/*
 * Shows the icon, name and description of the item in its data. It only displays: nothing is
 * granted or requested here, so the caller must have done that before. LoadData fills the view
 * before the base continues, and CleanUp unloads the icon.
 */
namespace MorvaneWorld.Shop;

public sealed record RewardItemWindowData(Item Item) : IWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }
}

/// <summary>Announces one item that the player has just received.</summary>
public sealed class RewardItemWindow : AnimatedWindow<RewardItemWindowData>
{
    public required OfferIcon Icon { get; init; }

    public required Label NameLabel { get; init; }

    public required Label DescriptionLabel { get; init; }

    protected override void LoadData(RewardItemWindowData data)
    {
        Icon.Load(data.Item);
        NameLabel.Text = data.Item.Name;
        DescriptionLabel.Text = data.Item.Description;
        base.LoadData(data);
    }

    protected override void CleanUp() => Icon.Unload();
}
