using MorvaneWorld.Character;

namespace MorvaneWorld.Bestiary;

/// <summary>The cards of a page.</summary>
public sealed class BestiaryCardScroll : ExtendedScrollRect<KnowledgeProxy>
{
    private const int WideRows = 4;
    private const float MinHeight = 270;

    /// <summary>Height of a card while one page is visible.</summary>
    public float CardHeight { get; set; }

    /// <summary>Set while all pages are visible. The longest one then fits without scrolling.</summary>
    public bool HasLowCards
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
        ItemSize = ItemSize with { Y = HasLowCards ? Math.Clamp(fitting, MinHeight, CardHeight) : CardHeight };
        base.OnRectChanged();
    }
}
