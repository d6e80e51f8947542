using MorvaneWorld.Onboarding;
using SkiaSharp;

namespace MorvaneWorld.Content.Onboarding;

/// <summary>
/// The onboarding lessons: a page with a few short hints, and at the start two with the keys. A wide window shows all of them side by side, so
/// that it takes one click. A single page is low and wide there, with its hints side by side.
/// </summary>
public static class OnboardingTemplate
{
    private const float PageWidth = 945f;
    private const float PageHeight = 860f;
    private const float LowPageHeight = 650f;
    private const float WidePageHeight = 930f;

    /// <summary>From the border of the panel to its pages.</summary>
    private const float Side = 8f;
    private const float PictureSize = 176f;

    /// <summary>The size of titles beside each other, at which the longest one fits.</summary>
    private const float SideBySideTitle = 66f;

    /// <summary>The pages of each lesson, with one icon for each hint.</summary>
    private static readonly (FtuxType Type, string[][] Pages)[] Sets =
    [
        (FtuxType.Starting, [["map", "gravegnaw", "compass"]]),
        (FtuxType.Alchemy, [["ingredient_heart_amber", "alchemy", "potion_second_wind"]]),
        (FtuxType.MorvanePath, [["experience", "skillpoint", "rank_master"]]),
    ];

    public static SceneObject Build()
    {
        var sets = Sets.ToDictionary(set => set.Type, set => Slides(set.Type, set.Pages));
        var dots = Enumerable.Range(0, sets.Values.Max(set => set.Transform.Children.Count)).Select(_ => Image(Dot, 26)).ToArray();
        var next = PrimaryButton("");
        var panel = Panel(
            Element<CanvasGroup>("Sets").Holds(sets.Values.Select(Window)).Height(PageHeight).Out(out var pages),
            Row(18).Holds(dots).Place(Align.Center),
            Space(4),
            next).Pad(new Edges(0, 56));
        next.Rect.Align = Align.Center;
        next.With(new WidthListener(isWide => next.Width(isWide ? 460 : PageWidth - 120)));
        var canvas = WindowFrames.Moving(
            "Onboarding", WindowFrames.Anywhere(panel.Fit(width: false).Width(PageWidth).Pin(Anchor.Center), next));
        foreach (var set in sets.Values)
        {
            set.Canvas = canvas;
            set.WidePage = set.Transform.Children.Count == 1 ? 0 : null;
        }

        return canvas.With(new FtuxOnboardingWindow
        {
            Canvas = canvas,
            Panel = panel.Rect,
            Pages = pages.Rect,
            LowPageHeight = LowPageHeight,
            WidePageHeight = WidePageHeight,
            Sets = sets,
            Dots = dots,
            NextButton = next,
            ButtonText = next.Object.GetComponentInChildren<Label>()!,
            WelcomeAudioTags = [AudioEventTag.WelcomeMessages],
        }).Object;
    }

    private static Sprite Dot { get; } = new VectorSprite("onboarding-dot", new Vector2(26, 26), canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.EmberLit.ToSkia() };
        canvas.DrawCircle(13, 13, 9, paint);
    });

    /// <summary>Cuts off all pages except the current one.</summary>
    private static CanvasGroup Window(SlidesPanel slides) => Element<CanvasGroup>("Window", slides).Cut().Stretch(new Edges(Side, 0));

    private static SlidesPanel Slides(FtuxType type, string[][] pages) =>
        Pager(PageWidth - 2 * Side,
        [
            .. pages.Select((icons, page) => Hints($"UI/PANELS/FTUX/{type.ToString().ToUpperInvariant()}_{page + 1}", icons)),
            .. type == FtuxType.Starting
                ? (Part[])[Page("UI/PANELS/FTUX/MAP_TITLE", KeyList.Map()), Page("UI/PANELS/FTUX/FIGHT_TITLE", KeyList.Fight())]
                : [],
        ]);

    private static Part Hints(string term, string[] icons)
    {
        Label[] texts = [.. icons.Select((_, hint) => Text(Texts.Translate($"{term}_HINT_{hint + 1}")).AtLeast(400, 0).Grow())];
        WrappingRow[] hints = [.. icons.Zip(texts, (icon, text) => WrappingRow(
            36,
            Stack(Sketch("Light", DrawLight), Image(IconBook.Get(icon), PictureSize * 0.64f)).Size(PictureSize, PictureSize),
            text).AtLeast(500, 0).Grow())];
        // Where the page is wide, the hints stand side by side, and each text below its picture.
        var sideBySide = new PageRoomListener(room =>
        {
            foreach (var text in texts)
                text.Align = room >= PageRoom.Wide ? TextAlign.Center : TextAlign.Left;
            foreach (var hint in hints)
                hint.Place(Align.Center, room >= PageRoom.Wide ? Align.Start : Align.Center);
        });
        return Page(term + "_TITLE", WrappingRow(GroupGap).Holds(hints).With(sideBySide));
    }

    private static Part Page(string title, LayoutGroup content)
    {
        var name = Name(Texts.Translate(title));
        name.With(new WidthListener(isWide =>
            name.Style = isWide && name.Rect.Size.X < PageWidth ? Lettering.Name with { Size = SideBySideTitle } : Lettering.Name));
        return Element<CanvasGroup>("Page", Column(GroupGap, name, Divider(), content).Stretch(new Edges(56, 0)));
    }

    private static void DrawLight(SKCanvas canvas, Vector2 size)
    {
        var middle = new SKPoint(size.X / 2, size.Y / 2);
        using var light = SKShader.CreateRadialGradient(
            middle, size.Y * 0.5f, [Palette.Ember.WithAlpha(0.4f).ToSkia(), Palette.Ember.WithAlpha(0.06f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light, IsDither = true };
        canvas.DrawCircle(middle, size.Y * 0.47f, paint);
        using var ring =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = Palette.Edge.WithAlpha(0.7f).ToSkia() };
        canvas.DrawCircle(middle, size.Y * 0.47f, ring);
    }
}
