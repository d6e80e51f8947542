using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    private const float FadeHeight = 80;

    /// <summary>The list fades out at its lower edge while there is more below. For lists on a <see cref="Panel"/>.</summary>
    public static T FadesBelow<T>(this T view, float height = FadeHeight)
        where T : ScrollView => Fades(view, ListFade(height), () => true);

    /// <param name="fade">A <see cref="ListFade"/> of the caller, which may change its height.</param>
    public static T FadesBelow<T>(this T view, Sketch fade)
        where T : ScrollView => Fades(view, fade, () => true);

    /// <summary>The same in wide windows only, where a list ends above the edge of the window.</summary>
    public static T FadesBelowWhenWide<T>(this T view)
        where T : ScrollView => Fades(view, ListFade(2 * FadeHeight), () => ScreenMetrics.IsWide);

    /// <summary>A gradient to the colour of a panel, at the lower edge of a list.</summary>
    public static Sketch ListFade(float height = FadeHeight) => Elements.Sketch("Fade", DrawFade).Dock(Anchor.Bottom, height, -2);

    private static T Fades<T>(T view, Sketch fade, Func<bool> isUsed)
        where T : ScrollView
    {
        view.Scrolled.Add(_ => Update());
        // A list can have the same size in a narrow and a wide window.
        return view.Holds(fade).With(new WidthListener(_ => Update()));

        void Update()
        {
            view.CoveredBelow = isUsed() ? fade.Rect.Height : 0;
            fade.Alpha = isUsed() ? Math.Clamp(HiddenBelow(view) / FadeHeight, 0, 1) : 0;
        }
    }

    private static float HiddenBelow(ScrollView view) =>
        view.Content is { } content ? content.Size.Y - view.Viewport.Size.Y - content.AnchoredPosition.Y : 0;

    private static void DrawFade(SKCanvas canvas, Vector2 size)
    {
        using var fade = SKShader.CreateLinearGradient(
            new(0, 0), new(0, size.Y), [Palette.Coal.WithAlpha(0).ToSkia(), Palette.Coal.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }
}
