using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>Places the boards below the items. In a wide window, only whole shelves are visible, also after each turn of the wheel.</summary>
internal sealed class ShelfSpacing(CountableItemScroll list, IReadOnlyList<Image> boards) : WindowLayout
{
    /// <summary>Space below the last shelf in a narrow window.</summary>
    public const float BelowAll = 40;

    /// <summary>The part of a shelf by which all of them may be lower than usual, to make room for one more.</summary>
    private const float Squeeze = 0.2f;

    private readonly float wheelStep = list.WheelStep;

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        var cell = WorkshopSlots.ShelfCell.Y;
        var room = list.Viewport.Size.Y;
        var distance = isWide && room > cell ? room / MathF.Floor(room / cell + Squeeze) : cell;
        for (var i = 0; i < boards.Count; i++)
            boards[i].Rect.AnchoredPosition = new(0, -WorkshopArt.ShelfTop - i * distance);
        // The posts between the pages would cover it.
        WorkshopTemplate.MoveScrollBarInside(list, isWide ? 40 : 8);
        list.WheelStep = isWide ? distance : wheelStep;
        list.Spacing = new(0, distance - cell);
        list.ChangePadding(list.Padding with { Bottom = isWide ? distance - cell : BelowAll });
    }
}
