/*
 * Builds the controls a player sets values with: switches, checkboxes, sliders and text fields.
 * The factories assemble the visible parts, add the control component, hand the parts over, and
 * assign a Look callback that restyles them for a ControlState. An initial value is set through
 * SetQuietly after that, when the parts that show it exist. Switch and Checkbox share the tick
 * helpers, Switch and Slider share the round knob style, and StepSlider extends what Slider
 * returns.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>On or off: a sliding switch in a narrow window, a box with a tick in a wide one.</summary>
    public static SlidingToggle Switch(bool isOn = false)
    {
        // The knob is 76 - 2 * 7 = 62 wide. OnPosition below is 148 - 76 + 7 = 79, so the knob
        // then ends at 141 and keeps the same gap of 7 on the right as OffPosition does on the
        // left.
        const float width = 148, height = 76, inset = 7, knob = height - 2 * inset;
        var lit = Plates.Groove.Filled(Palette.EmberDeep, Palette.Ember) with { RimBottom = Palette.EmberLit };
        var off = Half("Off", Plates.Groove, Palette.Ash, out var offKnob, out var offWay);
        var on = Half("On", lit, Palette.Bone, out var onKnob, out var onWay);
        var tick = Elements.Element<CanvasGroup>("Tick", Tick()).Stretch();
        var field = TickField().Holds(tick).Pin(Anchor.Right);
        var slide = Elements.Element<CanvasGroup>("Slide", off, on).Stretch();
        var toggle = Elements.Element<Image>("Switch", slide, field).Size(width, height).Object.Add(new SlidingToggle
        {
            TransitionSpeed = 0.16f,
            OnPosition = new Vector2(width - height + inset, 0),
            OffPosition = new Vector2(inset, 0),
            OnImage = onKnob,
            OffImage = offKnob,
            OnCanvasGroup = on,
            OffCanvasGroup = off,
            Tick = tick,
        });
        toggle.With(new WidthListener(isWide =>
        {
            slide.Object.ActiveSelf = !isWide;
            field.Object.ActiveSelf = isWide;
        }));
        // Restyles the hidden look too, so that it is already right when the width changes.
        toggle.Look = (state, _) =>
        {
            offKnob.Alpha = onKnob.Alpha = state == ControlState.Disabled ? 0.4f : 1f;
            ShowState(field, state);
        };
        offWay.ShowsFocus(toggle);
        onWay.ShowsFocus(toggle);
        toggle.SetQuietly(isOn);
        toggle.Heard();
        return toggle;

        // Builds one half of the sliding look, for one value. The groove comes first so that the
        // knob is drawn over it, and neither takes the pointer, which leaves presses to the toggle
        // around them.
        static CanvasGroup Half(string name, BoxStyle groove, Color color, out Box stud, out Box way)
        {
            stud = Elements.Box(Stud(color)).Size(knob, knob).Pin(Anchor.Left, inset);
            stud.TakesPointer = false;
            way = Elements.Box(groove).Stretch();
            way.TakesPointer = false;
            return Elements.Element<CanvasGroup>(name, way, stud).Stretch();
        }
    }

    /// <summary>A checkbox with a clickable text.</summary>
    public static CustomToggle Checkbox(string text, bool isOn = false)
    {
        var tick = Tick();
        var field = TickField().Holds(tick);
        var row = Elements.Element<Row>("Checkbox", field, Text(text).Grow()).With(new Image());
        row.Spacing = Gap;
        var toggle = row.Object.Add(new CustomToggle { OnImage = tick });
        toggle.Look = (state, _) => ShowState(field, state);
        toggle.SetQuietly(isOn);
        toggle.Heard();
        return toggle;
    }

    public static Slider Slider(float min = 0f, float max = 1f, float value = 0f)
    {
        const float height = 76, groove = 22;
        var filling = Elements.Sketch("Filling");
        filling.Draw = (canvas, size) => DrawFilling(canvas, size, Palette.Ember);
        var way = Elements.Box(Plates.Groove).Holds(filling);
        way.TakesPointer = false;
        way.Rect.AnchorMin = new Vector2(0, 0.5f);
        way.Rect.AnchorMax = new Vector2(1, 0.5f);
        way.Rect.SizeDelta = new Vector2(0, groove);
        way.Rect.AnchoredPosition = Vector2.Zero;
        var knob = Elements.Box(Stud(Palette.Bone)).Size(58, 58);
        knob.TakesPointer = false;
        var slider = Elements.Element<Slider>("Slider", way, knob).With(new Image()).Height(height);
        slider.Min = min;
        slider.Max = max;
        // Half of the knob's 58, which is how far its centre stays from each end. The 29 and 58 in
        // ShowPart must change with the knob's size.
        slider.EndRoom = 29;
        slider.ShowPart = part =>
        {
            // Keeps the knob within both ends.
            var anchor = new Vector2(part, 0.5f);
            knob.Rect.AnchorMin = anchor;
            knob.Rect.AnchorMax = anchor;
            // Shifts from +29 at part 0 through 0 in the middle to -29 at part 1. On a slider 500
            // wide, part 0.25 gives 125 + 14.5 = 139.5, which is a quarter of the way from 29 to
            // 471.
            knob.Rect.AnchoredPosition = new Vector2(29 - 58 * part, 0);
            filling.Rect.AnchorMin = Vector2.Zero;
            filling.Rect.AnchorMax = new Vector2(part, 1);
            filling.Rect.OffsetMin = new Vector2(3, 3);
            // The same shift as the knob's, so the filling ends at the knob's centre, where the
            // knob covers its end.
            filling.Rect.OffsetMax = new Vector2(29 - 58 * part, -3);
        };
        slider.Look = (state, _) =>
        {
            knob.FadeTo(state switch
            {
                ControlState.Normal => Stud(Palette.Bone),
                ControlState.Selected => Stud(Palette.Bone).Rimmed(Palette.Ember, 8),
                ControlState.Disabled => Stud(Palette.Steel),
                _ => Stud(Color.White),
            });
            filling.Alpha = state == ControlState.Disabled ? 0.3f : 1f;
        };
        slider.SetQuietly(value);
        return slider;
    }

    /// <summary>A slider for whole numbers, with a mark for each.</summary>
    public static Slider StepSlider(int min, int max)
    {
        var slider = Slider(min, max);
        slider.WholeNumbers = true;
        // Inset by EndRoom on both sides, so the width of the sketch is the path of the knob's
        // centre and each mark falls where the knob stops.
        var marks = Elements.Sketch("Marks").Stretch(new Edges(slider.EndRoom, 0));
        marks.TakesPointer = false;
        marks.Draw = (canvas, size) =>
        {
            using var paint = new SKPaint { IsAntialias = true };
            for (var step = min; step <= max; step++)
            {
                paint.Color = (step <= slider.Value ? Palette.EmberLit : Palette.Edge).ToSkia();
                // With min 1 and max 5, step 2 stands at a quarter of the width. Math.Max avoids a
                // division by zero when min equals max, and the single mark then stands at the
                // left end.
                canvas.DrawCircle(size.X * (step - min) / Math.Max(1, max - min), size.Y / 2, 13, paint);
            }
        };
        slider.Holds(marks);
        // Drawn below the knob.
        marks.Transform.SiblingIndex = 1;
        // Added with += because the callback from Slider must go on placing the knob. The marks
        // need a redraw since their colours depend on the value.
        slider.ShowPart += _ => marks.Redraw();
        return slider;
    }

    /// <summary>A single-line text field, with a hint while it is empty.</summary>
    /// <param name="maxLength">By default more than anybody types, but not a whole file that was pasted by mistake.</param>
    public static TextField Field(string hint, int maxLength = 200)
    {
        var style = Lettering.Text;
        var label = Elements.Label("", style).OneLine();
        label.HasMarkup = false;
        // A long text runs on past the label, and the window around it cuts it off.
        label.Overflowing = TextOverflow.Visible;
        label.Rect.AnchorMin = label.Rect.AnchorMax = label.Rect.Pivot = Anchor.TopLeft;
        var ghost = Elements.Label(hint, style with { Color = Palette.Ash.WithAlpha(0.7f) }).OneLine().Stretch();
        var highlight = Elements.Sketch("Highlight").Stretch();
        var caret = Elements.Box(BoxStyle.Empty.Filled(Palette.EmberLit)).Named("Caret");
        caret.TakesPointer = false;
        caret.Rect.Size = new Vector2(4, 40);
        caret.Rect.Pin(Anchor.TopLeft);
        // As children of the label, the selection and the caret keep their place in the text when
        // the label moves.
        label.Holds(highlight, caret);

        var window = Elements.Element<CanvasGroup>("Window", ghost, label).Cut().Stretch(new Edges(32, 24));
        var field = Elements.Element<TextField>("Field", window).With(new Box { Style = Plates.Well }).Height(108);
        field.Label = label;
        field.Hint = ghost;
        field.CaretMark = caret.Rect;
        field.Highlight = highlight;
        field.MaxLength = maxLength;
        // Reads the selection at the time of drawing. The areas are used as coordinates of the
        // label, over which the sketch is stretched.
        highlight.Draw = (canvas, _) =>
        {
            using var paint = new SKPaint { Color = Palette.Ember.WithAlpha(0.4f).ToSkia() };
            foreach (var (x, top, width, height) in field.SelectedAreas())
                canvas.DrawRect(x, top, width, height, paint);
        };
        var box = field.Object.Require<Box>();
        // Disabled looks like Normal. With atOnce, the duration of 0 skips the transition.
        field.Look = (state, atOnce) => box.FadeTo(
            state switch
            {
                ControlState.Selected => Plates.Well.Rimmed(Palette.Ember, 3),
                ControlState.Highlighted or ControlState.Pressed => Plates.Well.Rimmed(Palette.Edge, 3),
                _ => Plates.Well,
            },
            atOnce ? 0f : Motion.Short);
        return field;
    }

    /// <summary>
    /// Derives shading and rim from one colour, so a state needs only another colour. Corner is
    /// more than half of either knob size, 62 or 58.
    /// </summary>
    private static BoxStyle Stud(Color color) => new()
    {
        Corner = 100,
        Top = color,
        Bottom = color.Darker(0.62f),
        RimWidth = 2,
        RimTop = color.Lighter(0.5f),
        RimBottom = color.Darker(0.4f),
        Shadow = Color.Black.WithAlpha(0.6f),
        ShadowBlur = 12,
        ShadowOffset = new Vector2(0, 4),
    };

    private static Box TickField()
    {
        var field = Elements.Box(Plates.Well with { Corner = 16, RimTop = Palette.Edge, RimBottom = Palette.Edge, RimWidth = 3 }).Size(72, 72);
        field.TakesPointer = false;
        return field;
    }

    private static Sketch Tick() => Elements.Sketch("Tick", DrawTick).Stretch(new Edges(12));

    /// <summary>
    /// Starts from the field's present style and sets the rim in each case, so that the rim of an
    /// earlier state does not remain. Pressed and Disabled look like Normal.
    /// </summary>
    private static void ShowState(Box tickField, ControlState state) => tickField.Style = state switch
    {
        ControlState.Highlighted => tickField.Style.Rimmed(Palette.EmberLit, 3),
        ControlState.Selected => tickField.Style.Rimmed(Palette.Gold, 5),
        _ => tickField.Style.Rimmed(Palette.Edge, 3),
    };

    private static void DrawTick(SKCanvas canvas, Vector2 size)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(size.X * 0.08f, size.Y * 0.55f);
        builder.LineTo(size.X * 0.38f, size.Y * 0.84f);
        builder.LineTo(size.X * 0.94f, size.Y * 0.14f);
        using var path = builder.Detach();
        using var paint = new SKPaint
        {
            Color = Palette.EmberLit.ToSkia(),
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 9,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }
}
