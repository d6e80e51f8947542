using MorvaneWorld.Character;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Character;

/// <summary>
/// The pages of the character panel as one picture in a wide window: the dressing room, the notebook of skills beside it, and the path of
/// levels below both.
/// </summary>
internal static class CharacterSpread
{
    /// <summary>Width of the notebook and of the drawer over it.</summary>
    public const float BookWidth = 1700;

    /// <summary>Of the beams around and between the pages.</summary>
    public const float Beam = 28;

    /// <summary>From the lower edge to the pages above the path.</summary>
    public const float AbovePath = SidewaysLevelTemplate.Height + 2 * Beam;

    private const float Corner = 40;

    /// <summary>To be placed behind the pager. It is visible between the pages.</summary>
    public static Box Timber(SlidesPanel pager)
    {
        var timber = PageFrame.Piece("Timber").Stretch();
        timber.Style = timber.Style with { Corner = Corner };
        return PageFrame.ShownWith(pager, timber);
    }

    /// <summary>To be placed over the pager.</summary>
    public static CanvasGroup Beams(SlidesPanel pager)
    {
        var post = PageFrame.Piece("Post");
        post.Rect.AnchorMin = Anchor.BottomRight;
        post.Rect.AnchorMax = Anchor.TopRight;
        post.Rect.OffsetMin = new Vector2(-BookWidth - 2 * Beam, AbovePath - 4);
        post.Rect.OffsetMax = new Vector2(-BookWidth - Beam, -Beam + 4);
        return PageFrame.ShownWith(pager, Element<CanvasGroup>(
            "Beams", post, PageFrame.Piece("Beam").Dock(Anchor.Bottom, Beam, AbovePath - Beam)).Stretch());
    }

    /// <summary>Places the pages whenever the window becomes wide or narrow.</summary>
    public static void Arrange(SlidesPanel pager, CharacterDetailsPanel details, SkillsSubPanel skills, MorvanePathSubPanel path) =>
        pager.OnArranged += () =>
        {
            if (!pager.ShowsAll)
            {
                SlidingSubPanel[] pages = [details, skills, path];
                pager.Rect.Dock(Anchor.Left, pages.Length * pager.PanelWidth);
                foreach (var (index, page) in pages.Index())
                    page.RectTransform.Dock(Anchor.Left, pager.PanelWidth, index * pager.PanelWidth);
                return;
            }

            pager.Rect.Stretch();
            details.RectTransform.Stretch(new Edges(Beam, Beam, BookWidth + 2 * Beam, AbovePath));
            skills.RectTransform.Stretch(new Edges(0, Beam, Beam, AbovePath));
            skills.RectTransform.AnchorMin = Anchor.BottomRight;
            skills.RectTransform.OffsetMin = new Vector2(-BookWidth - Beam, AbovePath);
            path.RectTransform.Dock(Anchor.Bottom, SidewaysLevelTemplate.Height, Beam);
            path.RectTransform.OffsetMin = path.RectTransform.OffsetMin with { X = Beam };
            path.RectTransform.OffsetMax = path.RectTransform.OffsetMax with { X = -Beam };
        };
}
