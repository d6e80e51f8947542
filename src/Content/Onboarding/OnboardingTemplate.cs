using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Ui;
using SkiaSharp;

namespace MorvaneWorld.Content.Onboarding;

/// <summary>The onboarding pages, each with a picture and a short text.</summary>
public static class OnboardingTemplate
{
    private const float PageWidth = 945f;
    private const float PageHeight = 1020f;

    private static readonly (FtuxType Type, string[] Icons)[] Sets =
    [
        (FtuxType.Starting, ["map", "compass", "gravegnaw", "herb_rain_mint", "tasks"]),
        (FtuxType.Alchemy, ["ingredient_heart_amber", "alchemy", "potion_second_wind"]),
        (FtuxType.MorvanePath, ["experience", "skillpoint", "rank_master"]),
    ];

    public static SceneObject Build()
    {
        var sets = Sets.ToDictionary(set => set.Type, set => Slides(set.Type, set.Icons));
        var dots = Enumerable.Range(0, Sets.Max(set => set.Icons.Length)).Select(_ => Image(Dot, 26)).ToArray();
        var next = PrimaryButton("");
        var panel = Panel(
            Element<CanvasGroup>("Sets").Holds(sets.Values.Select(Window)).Height(PageHeight),
            Row(18).Holds(dots).Place(Align.Center),
            Space(4),
            next).Pad(new Edges(0, 56));
        next.Rect.Align = Align.Center;
        next.Width(PageWidth - 120);
        var canvas = WindowFrames.Moving("Onboarding", panel.Fit(width: false).Width(PageWidth).Pin(Anchor.Center));
        return canvas.With(new FtuxOnboardingWindow
        {
            Canvas = canvas,
            Sets = sets,
            Dots = dots,
            Next = next,
            NextText = next.Object.GetComponentInChildren<Label>()!,
            WelcomeAudioTags = [AudioEventTag.WelcomeMessages],
        }).Object;
    }

    private static Sprite Dot { get; } = new VectorSprite("onboarding-dot", new Vector2(26, 26), canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.EmberLit.ToSkia() };
        canvas.DrawCircle(13, 13, 9, paint);
    });

    /// <summary>Cuts off all pages except the current one.</summary>
    private static CanvasGroup Window(SlidesPanel slides) => Element<CanvasGroup>("Window", slides).Cut().Stretch(new Edges(8, 0));

    private static SlidesPanel Slides(FtuxType type, string[] icons)
    {
        var pages = new Part[icons.Length];
        for (var i = 0; i < icons.Length; i++)
        {
            var term = $"UI/PANELS/FTUX/{type.ToString().ToUpperInvariant()}_{i + 1}";
            pages[i] = Element<CanvasGroup>("Page", Column(
                Gap,
                Sketch("Light", DrawLight).Height(620).Holds(Image(IconBook.Get(icons[i]), 400).Pin(Anchor.Center)),
                Title(Texts.Translate(term + "_TITLE")).Centered(),
                Text(Texts.Translate(term)).Centered()).Stretch(new Edges(70, 0)));
        }

        return Pager(PageWidth - 16, pages);
    }

    private static void DrawLight(SKCanvas canvas, Vector2 size)
    {
        var middle = new SKPoint(size.X / 2, size.Y / 2);
        using var light = SKShader.CreateRadialGradient(
            middle, size.Y * 0.52f,
            [Palette.Ember.WithAlpha(0.34f).ToSkia(), Palette.Ember.WithAlpha(0.1f).ToSkia(), Palette.Ember.WithAlpha(0f).ToSkia()],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        using var ring =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = Palette.Edge.WithAlpha(0.7f).ToSkia() };
        canvas.DrawCircle(middle, size.Y * 0.43f, ring);
        ring.Color = Palette.EdgeLit.WithAlpha(0.35f).ToSkia();
        canvas.DrawCircle(middle, size.Y * 0.46f, ring);
    }
}
