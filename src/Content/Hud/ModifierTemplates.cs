using MorvaneWorld.Hud;
using SkiaSharp;

namespace MorvaneWorld.Content.Hud;

/// <summary>The icons of active modifiers, in a column, each in a ring that shows the remaining time.</summary>
public static class ModifierTemplates
{
    private const float Size = 116;

    /// <summary>Includes the height of the time below each icon.</summary>
    private const float Gap = 52;

    public static Column Column()
    {
        var column = Elements.Column(Gap).Pad(new Edges(0, 0, 0, Gap + 16)).Named("Modifiers");
        column.With(new CanvasGroup().Out(out var group)).With(new PlayerModifiersGUI { Group = group, Root = column, IconWidth = Size });
        return column;
    }

    public static SceneObject Slot()
    {
        PlayerModifierGUISlot? slot = null;
        var ring = Sketch("Time", (canvas, size) => DrawRing(canvas, size, slot?.Remaining ?? 1f)).Stretch();
        var icon = Image(null, Size * 0.62f).Pin(Anchor.Center);
        var style = Lettering.Small.Inked() with { Font = Lettering.SemiBold, Color = Palette.Bone, OutlineWidth = 0.16f };
        var timer = Label("", style).Centered().OneLine().Free();
        timer.Rect.Pin(Anchor.Bottom, new(0, -40)).Size = new(Size * 1.3f, 40);
        timer.Place = TextPlace.Midline;
        var sign = Sketch("Sign", DrawPlate).Size(Size, Size).Holds(ring, icon, timer);
        sign.TakesPointer = true;
        var name = Widgets.Text("").OneLine();
        var words = Widgets.Pill(name).With(new CanvasGroup().Out(out var sideText));
        sideText.BlocksPointer = false;
        var row = Row(18, sign, words).Place(Align.Start, Align.Center);
        slot = new PlayerModifierGUISlot
        {
            IconImage = icon,
            FrameImage = ring,
            TimerText = timer,
            EffectName = name,
            SideTextCanvasGroup = sideText,
        };
        return row.With(slot).Object;
    }

    private static void DrawPlate(SKCanvas canvas, Vector2 size) => Plates.DrawDisc(canvas, size, size.X / 2 - 4);

    private static void DrawRing(SKCanvas canvas, Vector2 size, float remaining)
    {
        const float width = 8;
        var inset = 4 + width / 2;
        var ring = new SKRect(inset, inset, size.X - inset, size.Y - inset);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = Palette.Edge.ToSkia() };
        canvas.DrawOval(ring, paint);
        paint.Color = Palette.EmberLit.ToSkia();
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawArc(ring, -90, 360 * remaining, false, paint);
    }
}
