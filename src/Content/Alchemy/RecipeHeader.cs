using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>
/// Places the texts about the recipes at both sides of the filter where the drawer is several screens wide. Elsewhere there is room for only
/// one, below the filter.
/// </summary>
internal sealed class RecipeHeader(Label unlocked, CanvasGroup hint, RecipeScroll list) : WindowLayout
{
    private const float Side = 70, Top = 34, Height = 110;

    protected override void Arrange()
    {
        var besideFilter = (this.Rect.Size.X - Screen.DefaultWidth) / 2;
        var isWide = besideFilter > Screen.DefaultWidth / 2;
        hint.Object.ActiveSelf = isWide;
        if (isWide)
        {
            unlocked.Size(besideFilter - Side, Height).Pin(Anchor.TopLeft, Side, -Top);
            hint.Size(besideFilter - Side, Height).Pin(Anchor.TopRight, -Side, -Top);
        }
        else
        {
            unlocked.Size(985, 56).Pin(Anchor.Top, 0, -164);
        }

        unlocked.Align = isWide ? TextAlign.Left : TextAlign.Center;
        unlocked.Place = isWide ? TextPlace.Middle : TextPlace.Top;
        list.Stretch(new Edges(0, isWide ? 172 : 230, 0, 0));
    }
}
