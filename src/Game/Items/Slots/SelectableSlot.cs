namespace MorvaneWorld.Items;

/// <summary>A slot with a selection mark.</summary>
public class SelectableSlot : ItemSlot, IGuiSfxSelectable
{
    public Graphic? SelectionImage { get; init; }

    public bool IsSelected { get; private set; }

    /// <summary>Whether the item cannot be selected at the moment. Set by the owner.</summary>
    public bool IsFaded { get; set; }

    public virtual void ToggleSelection(bool isSelected)
    {
        IsSelected = isSelected;
        if (SelectionImage is { } mark)
            mark.Enabled = isSelected;
    }
}
