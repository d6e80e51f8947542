using MorvaneWorld.Character;
using MorvaneWorld.Core;

namespace MorvaneWorld.Bestiary;

/// <summary>The cards of a page. While all pages are visible, the cards are low enough for the longest page to fit without scrolling.</summary>
public sealed class BeastGrid : ExtendedScrollRect<KnowledgeProxy>
{
    private const int WideRows = 4;
    private const float MinHeight = 270;

    /// <summary>Height of a card while one page is visible.</summary>
    public float CardHeight { get; set; }

    public bool IsWide
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnRectChanged();
        }
    }

    protected override void OnRectChanged()
    {
        var fitting = MathF.Floor((Viewport.Size.Y + Spacing.Y) / WideRows - Spacing.Y);
        ItemSize = ItemSize with { Y = IsWide ? Math.Clamp(fitting, MinHeight, CardHeight) : CardHeight };
        base.OnRectChanged();
    }
}
