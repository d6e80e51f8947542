namespace MorvaneWorld.Shop;

/// <summary>A header, a timer if the offers end, and one grid of cells per cell size. Removed with its last cell.</summary>
public sealed class ShopPanelGroupView : Component
{
    [Inject] private Container container = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private int gridCount;

    public required Label HeaderLabel { get; init; }

    public required HeaderCard Heading { get; init; }

    /// <summary>Covers the offers that pass below the heading: below tab buttons, or below the awning of a wide shop.</summary>
    public required (SceneObject Usual, SceneObject Wide) Backdrops { get; init; }

    public required OfferTimer Timer { get; init; }

    /// <summary>By the size of the cells, and whether the shop is wide.</summary>
    public required Func<ShopItemLayout, bool, (Template Grid, Template Cell)> LayoutOptions { get; init; }

    public void Fill(GroupType type, IReadOnlyList<ShopItem> items, bool isWide)
    {
        HeaderLabel.Text = LocalizationTags.GetBundleGroupName(type.ToString());
        var now = time.Now.UtcDateTime;
        if (type == GroupType.Daily)
            Timer.CountToMidnight();
        else if (items[0].Availability.IsTimedOffer(now))
            Timer.CountTo(items[0].Availability.GetExpirationDate(now));

        foreach (var sameSize in items.GroupBy(item => item.LayoutInfo.ShopItemLayout))
            AddGrid(LayoutOptions(sameSize.Key, isWide), [.. sameSize]);
    }

    /// <param name="top">Where the heading stays while the group passes.</param>
    public void Stick(float top, bool isWide)
    {
        Heading.TopInset = top;
        Backdrops.Usual.ActiveSelf = !isWide;
        Backdrops.Wide.ActiveSelf = isWide;
    }

    /// <summary>Moves it to the end of a list.</summary>
    public void Place(RectTransform list)
    {
        if (Transform.Parent != list)
        {
            Transform.SetParent(list, keepWorldPose: false);
            Heading.FindList();
        }

        Transform.SetAsLast();
    }

    /// <summary>Removes it from the layout immediately. The object is destroyed at the end of the frame.</summary>
    public void Remove() => Remove(Object);

    private static void Remove(SceneObject view)
    {
        view.ActiveSelf = false;
        view.Destroy();
    }

    private void AddGrid((Template Grid, Template Cell) templates, ShopItem[] items)
    {
        var grid = templates.Grid.Copy(Transform, container);
        var cellCount = items.Length;
        gridCount++;
        foreach (var item in items)
        {
            var cell = templates.Cell.Copy(grid.Transform, container);
            cell.Require<ShopPanelCellView>().Show(item, onSoldOut: () =>
            {
                Remove(cell);
                if (--cellCount > 0)
                    return;
                Remove(grid);
                if (--gridCount == 0)
                    Remove();
            });
        }
    }
}
