/*
 * Makes the grid of modifier icons for the map and the slot for a single modifier. Icons creates
 * an empty grid with its PlayerModifiersGUI, and Slot is the factory that
 * PlayerModifiersLook.Settings hands on as the slot prefab. Each slot layers a disc, a ring for
 * the remaining time, an icon and a time label, with a name beside them. The sizes are tied
 * together, since the time and the name lie outside the icon's cell.
 */
using MorvaneWorld.Hud;
using SkiaSharp;

namespace MorvaneWorld.Content.Hud;

/// <summary>The icons of active modifiers, each in a ring that shows the remaining time. Many of them stand in several columns.</summary>
public static class ModifierTemplates
{
    private const float Size = 116;

    /// <summary>Includes the height of the time below each icon.</summary>
    private const float Gap = 52;

    /// <summary>Room for the time, which is wider than its icon.</summary>
    private const float GapAcross = 52;

    private const float GapBeforeName = 18;

    public static Grid Icons()
    {
        // Starts with one column. Row spacing lies only between rows, so the lower padding gives
        // the last row room for its time as well.
        var icons = Grid(1, GapAcross).Pad(new Edges(0, 0, 0, Gap + 16)).Named("Modifiers");
        icons.CellSize = new(Size);
        icons.RowSpacing = Gap;
        icons.With(new CanvasGroup().Out(out var group)).With(new PlayerModifiersGUI { Group = group, Icons = icons });
        return icons;
    }

    public static SceneObject Slot()
    {
        // The ring's drawing callback needs the slot and the slot needs the ring, so the variable
        // is captured first and assigned below. Until then the ring is drawn full.
        PlayerModifierGUISlot? slot = null;
        var ring = Sketch("Time", (canvas, size) => DrawRing(canvas, size, slot?.Remaining ?? 1f)).Stretch();
        var icon = Image(null, Size * 0.62f).Pin(Anchor.Center);
        var style = Lettering.Small.Inked() with { Font = Lettering.SemiBold, Color = Palette.Bone, OutlineWidth = 0.16f };
        var timer = Label("", style).Centered().OneLine().Free();
        // Hangs 40 below the icon, within the gap of 52. Its width of about 151 is less than a
        // cell plus its gap, 168, so neighbouring times do not touch.
        timer.Rect.Pin(Anchor.Bottom, new(0, -40)).Size = new(Size * 1.3f, 40);
        timer.Place = TextPlace.Midline;
        var sign = Sketch("Sign", DrawPlate).Stretch().Holds(ring, icon, timer);
        sign.TakesPointer = true;
        var name = Widgets.Text("").OneLine();
        var words = Widgets.Pill(name).Fit().Pin(Anchor.Left, Size + GapBeforeName).With(new CanvasGroup().Out(out var sideText));
        sideText.BlocksPointer = false;
        slot = new PlayerModifierGUISlot
        {
            IconImage = icon,
            FrameImage = ring,
            TimerText = timer,
            EffectName = name,
            SideTextCanvasGroup = sideText,
        };
        // The explanation is read through a callback, so it follows the slot's current modifier
        // instead of the state at build time.
        return Element<CanvasGroup>("Modifier", sign, words).With(slot).Explained(() => slot.Explanation).Object;
    }

    private static void DrawPlate(SKCanvas canvas, Vector2 size) => Plates.DrawDisc(canvas, size, size.X / 2 - 4);

    private static void DrawRing(SKCanvas canvas, Vector2 size, float remaining)
    {
        const float width = 8;
        // Half the stroke is added so that its outer edge meets the disc of DrawPlate: at size 116
        // both end 54 from the centre.
        var inset = 4 + width / 2;
        var ring = new SKRect(inset, inset, size.X - inset, size.Y - inset);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = Palette.Edge.ToSkia() };
        canvas.DrawOval(ring, paint);
        paint.Color = Palette.EmberLit.ToSkia();
        paint.StrokeCap = SKStrokeCap.Round;
        // Starts at the top and runs clockwise over the full ring drawn before. A remaining value
        // of 0.25 sweeps 90 degrees, to the right-hand side.
        canvas.DrawArc(ring, -90, 360 * remaining, false, paint);
    }
}
