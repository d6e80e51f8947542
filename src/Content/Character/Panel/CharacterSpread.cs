using MorvaneWorld.Character;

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

    /// <summary>The beams and posts around the pages. To be placed behind the pager.</summary>
    public static CanvasGroup Timber(SlidesPanel pager)
    {
        // Not a single box, which would be painted again behind the avatar in every frame.
        var (left, right) = (PageFrame.Piece("Post"), PageFrame.Piece("Post"));
        left.Rect.Dock(Anchor.Left, Beam);
        right.Rect.Dock(Anchor.Right, Beam);
        foreach (var post in (ReadOnlySpan<Box>)[left, right])
        {
            post.Rect.OffsetMin = post.Rect.OffsetMin with { Y = Corner };
            post.Rect.OffsetMax = post.Rect.OffsetMax with { Y = -Corner };
        }

        return PageFrame.ShownWith(pager, Element<CanvasGroup>(
            "Timber",
            left,
            right,
            Rounded(new Edges(0, 0, 0, -Corner)).Dock(Anchor.Top, Corner),
            Rounded(new Edges(0, -Corner, 0, 0)).Dock(Anchor.Bottom, Corner)).Stretch());

        static CanvasGroup Rounded(Edges margins)
        {
            var beam = PageFrame.Piece("Beam").Stretch(margins);
            beam.Style = beam.Style with { Corner = Corner };
            return Element<CanvasGroup>("Corners", beam).Cut();
        }
    }

    /// <summary>With the number of rewards that wait on the path. To be placed over the pager.</summary>
    public static CanvasGroup Beams(SlidesPanel pager, MorvanePathSubPanel path)
    {
        var waiting = Element<Button>("Waiting", Marks(Keys.Preset.MorvanePathNotifiContainerIds)).Heard().OnClick(path.GoToLootBox);
        // Without rewards there is nothing to see.
        waiting.TakesFocus = false;
        var post = PageFrame.Piece("Post");
        post.Rect.AnchorMin = Anchor.BottomRight;
        post.Rect.AnchorMax = Anchor.TopRight;
        post.Rect.OffsetMin = new Vector2(-BookWidth - 2 * Beam, AbovePath - 4);
        post.Rect.OffsetMax = new Vector2(-BookWidth - Beam, -Beam + 4);
        return PageFrame.ShownWith(pager, Element<CanvasGroup>(
            "Beams",
            post,
            PageFrame.Piece("Beam").Dock(Anchor.Bottom, Beam, AbovePath - Beam),
            waiting.Size(52, 52).Pin(Anchor.BottomRight, -2 * Beam, AbovePath - Beam / 2 - 26)).Stretch());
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
