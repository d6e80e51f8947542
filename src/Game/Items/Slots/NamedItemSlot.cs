namespace MorvaneWorld.Items;

/// <summary>An item with its name beside it; without an item the name is empty.</summary>
public class NamedItemSlot : ItemSlot
{
    public Label? NameText { get; init; }

    public override void AssignItem(Item? item)
    {
        base.AssignItem(item);
        if (NameText is { } name)
            name.Text = item?.Name ?? "";
    }
}

/// <summary>A reward, with an entrance animation and the amount that the player now owns.</summary>
public sealed class RewardItemSlot : NamedItemSlot, IRewardElement
{
    /// <summary>Its parameter "Show" makes the slot visible.</summary>
    public Animator? Animator { get; init; }

    public Label? ValueLabel { get; init; }

    public void PlayRewardAnimation()
    {
        if (Animator is not { } animator)
            return;
        Object.ActiveSelf = true;
        animator.SetBool(AnimatorHashes.Show, true);
    }

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnQuantityUpdated(int quantity)
    {
        Quantity = quantity;
        if (ValueLabel is { } label)
            label.Text = $"+{Texts.Number(quantity)}{InlineIconTags.AttributeUpTag}";
    }
}
