/*
 * Draws book pages as sprites and lays them behind content. Page and LeftHalf build stretched
 * sheets, and Bind swaps the sprites of several sheets whenever their pager is arranged. All three
 * sprites come from DrawRightPage: the left page is its mirror image, and the middle page joins
 * one half of each.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

/// <summary>The style of book pages, and ink colours that are legible on them.</summary>
public static class Paper
{
    public static readonly Color Ink = Color.FromHex("2E2015");
    /// <summary>
    /// Must stay above Frame, which reads it: static fields are initialised in the order of the
    /// text, so below it Frame would get a default colour.
    /// </summary>
    public static readonly Color FadedInk = Color.FromHex("5E4830");
    public static readonly Color RedInk = Color.FromHex("8A2E1E");

    /// <summary>A ruled frame around an entry.</summary>
    public static readonly BoxStyle Frame = new()
    {
        Corner = 10,
        Top = Color.FromHex("F2E4C2").WithAlpha(0.55f),
        Bottom = Color.FromHex("D8C090").WithAlpha(0.35f),
        RimWidth = 3,
        RimTop = FadedInk.WithAlpha(0.7f),
        RimBottom = FadedInk.WithAlpha(0.7f),
    };

    /// <summary>Between two pages that are not bound.</summary>
    public const float Gutter = 8;

    /// <summary>
    /// The drawing methods contain many coordinates written for this size, so changing it alone
    /// does not scale the picture.
    /// </summary>
    private const float PageWidth = 1100, PageHeight = 1900;

    private static readonly Sprite RightPage = Sheet("book-page", DrawRightPage);
    private static readonly Sprite LeftPage = Sheet("book-page-left", DrawLeftPage);
    private static readonly Sprite MiddlePage = Sheet("book-page-middle", DrawMiddlePage);

    /// <summary>The right half of an open book, with the spine on the left. The parts are arranged vertically.</summary>
    public static Column Page(params ReadOnlySpan<Part> parts) => Page(out _, parts);

    /// <param name="sheet">For <see cref="Bind"/>.</param>
    public static Column Page(out Image sheet, params ReadOnlySpan<Part> parts)
    {
        sheet = Image(RightPage).Named("Page").Free().Stretch();
        sheet.KeepsAspect = false;
        return Column(Gap, sheet).Holds(parts).Named("Book").Pad(new Edges(104, 64, 84, 64));
    }

    /// <summary>The left half of an open book.</summary>
    public static Image LeftHalf()
    {
        var sheet = Image(LeftPage).Named("LeftPage").Free().Stretch();
        sheet.KeepsAspect = false;
        sheet.Rect.AnchorMax = new Vector2(0.5f, 1);
        // Overlaps the right half, so that no gap is visible between them.
        sheet.Rect.OffsetMax = new Vector2(2, 0);
        return sheet;
    }

    /// <summary>Makes the pages one open book while all of them are visible, side by side.</summary>
    public static void Bind(SlidesPanel pager, IReadOnlyList<Image> sheets) => pager.OnArranged += () =>
    {
        // Sets sprite and offset in both cases, because the same sheets can change between bound
        // and single. Of three visible sheets, the first becomes a left page, the second a middle
        // page and the last a right page; a lone sheet stays a right page.
        foreach (var (index, sheet) in sheets.Index())
        {
            var isBound = pager.ShowsAll && index < sheets.Count - 1;
            sheet.Sprite = !isBound ? RightPage : index == 0 ? LeftPage : MiddlePage;
            // A bound sheet extends over the gutter to meet its neighbour.
            sheet.Rect.OffsetMax = new(isBound ? Gutter : 0, 0);
        }
    };

    private static VectorSprite Sheet(string name, Action<SKCanvas> draw) => new(name, new Vector2(PageWidth, PageHeight), draw);

    private static void DrawLeftPage(SKCanvas canvas)
    {
        // Mirrors around the middle, x to 1100 - x, which moves the spine from the left edge to
        // the right.
        canvas.Scale(-1, 1, PageWidth / 2, 0);
        DrawRightPage(canvas);
    }

    /// <summary>Bound at both sides.</summary>
    private static void DrawMiddlePage(SKCanvas canvas)
    {
        // DrawRightPage leaves its clip on the canvas. Without the restore, the second half would
        // be cut by the first one's clip and remain empty.
        canvas.Save();
        canvas.ClipRect(new(0, 0, PageWidth / 2, PageHeight));
        DrawRightPage(canvas);
        canvas.Restore();
        canvas.ClipRect(new(PageWidth / 2, 0, PageWidth, PageHeight));
        DrawLeftPage(canvas);
    }

    private static void DrawRightPage(SKCanvas canvas)
    {
        var pen = new Icons.IconPen(canvas);
        // The cover begins left of the canvas, so that its left edge is cut off and it seems to
        // continue beyond the spine. It ends at x = 1094, where the metal corners also end.
        pen.Solid(Icons.IconPen.Block(-60, 4, 1154, 1892, 30), Color.FromHex("55291F"), contour: 8, depth: 4);
        foreach (var (y, down) in (ReadOnlySpan<(int, int)>)[(4, 1), (1896, -1)])
            pen.Solid(Icons.IconPen.Polygon(new(990, y), new(1094, y), new(1094, y + down * 104)), Palette.EdgeLit, contour: 5, depth: 3);
        // From the widest leaf to the narrowest, 1072 to 1054, so that a strip of each stays
        // visible beside the next. The page itself continues the steps with 1048.
        for (var leaf = 0; leaf < 4; leaf++)
            pen.Flat(Leaf(1072 - leaf * 6, leaf * 3), Color.FromHex(leaf % 2 == 0 ? "9C8358" : "C7B083"));
        using var page = Leaf(1048, 12);
        // Everything after this is drawn on the page only, and covers neither the leaves nor the
        // cover.
        canvas.ClipPath(page, antialias: true);
        using var paint = new SKPaint { IsDither = true };
        using var aged = SKShader.CreateRadialGradient(
            new(580, 900), 1150, [new(0xEA, 0xDA, 0xB4), new(0xDF, 0xCA, 0x9C), new(0xB8, 0x98, 0x62)], [0, 0.6f, 1], SKShaderTileMode.Clamp);
        paint.Shader = aged;
        canvas.DrawPaint(paint);
        var stains = new Chance(7);
        // The centres can lie beyond the page, which ends at 1048; the clip cuts off what is
        // outside.
        for (var i = 0; i < 46; i++)
            pen.Glow(stains.Range(0f, 1100), stains.Range(0f, 1900), stains.Range(20f, 170), FadedInk.WithAlpha(stains.Range(0.03f, 0.1f)));
        // Darkest at 0.26 * 130, about x = 34, where the outline of the leaf dips. It ends fully
        // transparent, so that no edge shows at x = 130.
        using var fold = SKShader.CreateLinearGradient(
            new(0, 0), new(130, 0), [new(60, 36, 14, 70), new(40, 22, 8, 210), new(70, 42, 16, 60), new(70, 42, 16, 0)],
            [0, 0.26f, 0.5f, 1], SKShaderTileMode.Clamp);
        paint.Shader = fold;
        canvas.DrawRect(0, 0, 130, 1900, paint);

        // The inset moves the top edge down and the bottom edge up: with 12, the page at the spine
        // reaches from 44 to 1860.
        static SKPath Leaf(int right, int inset) => Icons.IconPen.Path(
            $"M0 {32 + inset} Q20 {34 + inset} 34 {48 + inset} Q110 {14 + inset} 420 {22 + inset} L{right} {24 + inset} V{1876 - inset} "
            + $"L420 {1872 - inset} Q110 {1862 - inset} 34 {1886 - inset} Q20 {1874 - inset} 0 {1872 - inset} Z");
    }
}
