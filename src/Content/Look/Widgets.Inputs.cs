namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>A sliding switch.</summary>
    public static Toggle Switch(bool isOn = false)
    {
        const float width = 148, height = 76, inset = 7;
        var stud = Elements.Box(Stud(Palette.Ash)).Free().Size(height - 2 * inset, height - 2 * inset);
        stud.TakesPointer = false;
        var toggle = Elements.Element<Toggle>("Switch", stud).With(new Box { Style = Plates.Groove }).Size(width, height);
        var groove = toggle.Object.Require<Box>();
        toggle.ShowValue = (on, atOnce) =>
        {
            var to = on ? width - height + inset : inset;
            stud.Rect.Pin(Anchor.Left, stud.Rect.AnchoredPosition);
            Host.Current.Tweens.Kill(stud.Rect);
            if (atOnce)
                stud.Rect.AnchoredPosition = new Vector2(to, 0);
            else
                Tween.To(() => stud.Rect.AnchoredPosition, at => stud.Rect.AnchoredPosition = at, new Vector2(to, 0), 0.16f)
                    .Ease(Ease.OutCubic).Unscaled().Of(stud.Rect);
            stud.FadeTo(Stud(on ? Palette.Bone : Palette.Ash), atOnce ? 0f : 0.16f);
            groove.FadeTo(on ? Plates.Groove.Filled(Palette.EmberDeep, Palette.Ember) with { RimBottom = Palette.EmberLit } : Plates.Groove,
                atOnce ? 0f : 0.16f);
        };
        toggle.Look = (state, _) => groove.Alpha = stud.Alpha = state == ControlState.Disabled ? 0.4f : 1f;
        toggle.SetQuietly(isOn);
        return toggle.Heard();
    }

    /// <summary>A checkbox with a clickable text.</summary>
    public static Toggle Checkbox(string text, bool isOn = false)
    {
        var tick = Elements.Sketch("Tick", DrawTick).Stretch(new Edges(12));
        var field = Elements.Box(Plates.Well with { Corner = 16, RimTop = Palette.Edge, RimBottom = Palette.Edge, RimWidth = 3 })
            .Size(72, 72).Holds(tick);
        field.TakesPointer = false;
        var toggle = Elements.Element<Toggle>("Checkbox", field, Text(text).Grow());
        toggle.With(new Row { Spacing = Gap }).With(new Image());
        toggle.ShowValue = (on, _) => tick.Object.ActiveSelf = on;
        toggle.Look = (state, _) => field.Style =
            field.Style.Rimmed(state is ControlState.Highlighted or ControlState.Selected ? Palette.EmberLit : Palette.Edge, 3);
        toggle.SetQuietly(isOn);
        return toggle.Heard();
    }

    /// <summary>The button of a tab. The selected one is highlighted.</summary>
    public static Toggle Tab(string text, ToggleGroup group)
    {
        var label = Elements.Label(text, Lettering.Button with { Size = 42 }).Centered().OneLine().ShrinkTo(34);
        label.Place = TextPlace.Midline;
        var mark = Elements.Box(Plates.Filling(Palette.Ember) with { Shadow = Palette.Ember.WithAlpha(0.5f), ShadowBlur = 18 }).Free();
        mark.TakesPointer = false;
        mark.Rect.Height = 6;
        mark.Rect.AnchorMin = new Vector2(0.14f, 0);
        mark.Rect.AnchorMax = new Vector2(0.86f, 0);
        mark.Rect.SizeDelta = new Vector2(0, 6);
        mark.Rect.AnchoredPosition = new Vector2(0, 8);
        var tab = Elements.Element<Toggle>("Tab", label, mark);
        tab.With(new Stack { Padding = new Edges(20, 12) }).With(new Image()).Height(104).Grow();
        Action show = () => label.Color = tab.IsOn ? Palette.Bone
            : tab.State is ControlState.Highlighted or ControlState.Selected ? Palette.EdgeLit.Lighter(0.25f)
            : Palette.Ash;
        tab.Look = (_, _) => show();
        tab.ShowValue = (on, _) =>
        {
            mark.Object.ActiveSelf = on;
            show();
        };
        tab.Group = group;
        return tab.Heard(SoundGroups.Select);
    }

    /// <summary>A row of tab buttons. The first one is selected.</summary>
    public static Row Tabs(params ReadOnlySpan<string> names)
    {
        var group = new ToggleGroup();
        var row = Elements.Row(4).Named("Tabs").With(new Box { Style = Plates.Well }).Pad(new Edges(8, 0)).Place(Align.Start, Align.Stretch);
        foreach (var name in names)
            row.Holds(Tab(name, group));
        if (group.Toggles.Count > 0)
            group.Toggles[0].SetQuietly(true);
        return row;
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
        slider.EndRoom = 29;
        slider.ShowPart = part =>
        {
            // Keeps the knob within both ends.
            var anchor = new Vector2(part, 0.5f);
            knob.Rect.AnchorMin = anchor;
            knob.Rect.AnchorMax = anchor;
            knob.Rect.AnchoredPosition = new Vector2(29 - 58 * part, 0);
            filling.Rect.AnchorMin = Vector2.Zero;
            filling.Rect.AnchorMax = new Vector2(part, 1);
            filling.Rect.OffsetMin = new Vector2(3, 3);
            filling.Rect.OffsetMax = new Vector2(29 - 58 * part, -3);
        };
        slider.Look = (state, _) =>
        {
            knob.FadeTo(Stud(state is ControlState.Disabled ? Palette.Steel : state is ControlState.Normal ? Palette.Bone : Color.White));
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
        var marks = Elements.Sketch("Marks").Stretch(new Edges(slider.EndRoom, 0));
        marks.TakesPointer = false;
        marks.Draw = (canvas, size) =>
        {
            using var paint = new SkiaSharp.SKPaint { IsAntialias = true };
            for (var step = min; step <= max; step++)
            {
                paint.Color = (step <= slider.Value ? Palette.EmberLit : Palette.Edge).ToSkia();
                canvas.DrawCircle(size.X * (step - min) / Math.Max(1, max - min), size.Y / 2, 13, paint);
            }
        };
        slider.Holds(marks);
        // Drawn below the knob.
        marks.Transform.SiblingIndex = 1;
        slider.ShowPart += _ => marks.Redraw();
        return slider;
    }

    /// <summary>A single-line text field, with a hint while it is empty.</summary>
    public static TextField Field(string hint, int maxLength = 0)
    {
        var style = Lettering.Text;
        var label = Elements.Label("", style).OneLine();
        label.HasMarkup = false;
        label.Overflowing = TextOverflow.Visible;
        label.Rect.AnchorMin = label.Rect.AnchorMax = label.Rect.Pivot = Anchor.TopLeft;
        var ghost = Elements.Label(hint, style with { Color = Palette.Ash.WithAlpha(0.7f) }).OneLine().Stretch();
        var highlight = Elements.Sketch("Highlight").Stretch();
        var caret = Elements.Box(BoxStyle.Empty.Filled(Palette.EmberLit)).Named("Caret");
        caret.TakesPointer = false;
        caret.Rect.Size = new Vector2(4, 40);
        caret.Rect.Pin(Anchor.TopLeft);
        label.Holds(highlight, caret);

        var window = Elements.Element<CanvasGroup>("Window", ghost, label).Cut().Stretch(new Edges(32, 24));
        var field = Elements.Element<TextField>("Field", window).With(new Box { Style = Plates.Well }).Height(108);
        field.Label = label;
        field.Hint = ghost;
        field.CaretMark = caret.Rect;
        field.Highlight = highlight;
        field.MaxLength = maxLength;
        highlight.Draw = (canvas, _) =>
        {
            using var paint = new SkiaSharp.SKPaint { Color = Palette.Ember.WithAlpha(0.4f).ToSkia() };
            foreach (var (x, top, width, height) in field.SelectedAreas())
                canvas.DrawRect(x, top, width, height, paint);
        };
        var box = field.Object.Require<Box>();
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

    private static void DrawTick(SkiaSharp.SKCanvas canvas, Vector2 size)
    {
        using var builder = new SkiaSharp.SKPathBuilder();
        builder.MoveTo(size.X * 0.08f, size.Y * 0.55f);
        builder.LineTo(size.X * 0.38f, size.Y * 0.84f);
        builder.LineTo(size.X * 0.94f, size.Y * 0.14f);
        using var path = builder.Detach();
        using var paint = new SkiaSharp.SKPaint
        {
            Color = Palette.EmberLit.ToSkia(),
            IsAntialias = true,
            Style = SkiaSharp.SKPaintStyle.Stroke,
            StrokeWidth = 9,
            StrokeCap = SkiaSharp.SKStrokeCap.Round,
            StrokeJoin = SkiaSharp.SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }
}
