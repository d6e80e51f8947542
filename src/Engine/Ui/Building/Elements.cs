using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Builds interface elements so that the code looks like the screen. Meant for <c>using static</c>:
/// <c>Column(24, Title("Grave hound"), Row(24, Button("Leave"), PrimaryButton("Fight").OnClick(fight).Grow()))</c>.
/// </summary>
public static class Elements
{
    /// <summary>Creates an element with one component.</summary>
    public static T Element<T>(string name, params ReadOnlySpan<Part> children)
        where T : Component, new() => new SceneObject(name, new RectTransform()).Add<T>().Holds(children);

    /// <summary>A canvas with its own sorting order.</summary>
    public static UiCanvas Canvas(string name, int? order, params ReadOnlySpan<Part> children)
    {
        var rect = new RectTransform();
        var sheet = new SceneObject(name, rect);
        rect.Stretch();
        return sheet.Add(new UiCanvas { Order = order }).Holds(children);
    }

    public static Column Column(float spacing, params ReadOnlySpan<Part> children)
    {
        var column = Element<Column>("Column", children);
        column.Spacing = spacing;
        return column;
    }

    public static Row Row(float spacing, params ReadOnlySpan<Part> children)
    {
        var row = Element<Row>("Row", children);
        row.Spacing = spacing;
        return row;
    }

    /// <summary>A row that continues below where the width is too small for all.</summary>
    public static WrappingRow WrappingRow(float spacing, params ReadOnlySpan<Part> children)
    {
        var row = Element<WrappingRow>("WrappingRow", children);
        row.Spacing = spacing;
        return row;
    }

    /// <summary>A grid with a number of columns; 0 for as many as fit.</summary>
    public static Grid Grid(int columns, float spacing, params ReadOnlySpan<Part> children)
    {
        var grid = Element<Grid>("Grid", children);
        grid.Columns = columns;
        grid.Spacing = spacing;
        return grid;
    }

    /// <summary>A stack of overlapping elements, each at its anchor.</summary>
    public static Stack Stack(params ReadOnlySpan<Part> children) => Element<Stack>("Stack", children);

    /// <summary>Fixed space between two elements.</summary>
    public static CanvasGroup Space(float size)
    {
        var space = Element<CanvasGroup>("Space");
        space.Rect.Size = new Vector2(size, size);
        return space;
    }

    /// <summary>Flexible space that pushes its neighbours apart.</summary>
    public static CanvasGroup Spring() => Space(0f).Grow();

    public static Image Image(Sprite? sprite, float size = 0f)
    {
        var image = Element<Image>("Image");
        image.Sprite = sprite;
        image.TakesPointer = false;
        return size > 0f ? image.Size(size, size) : image;
    }

    public static Label Label(string text, TextStyle style)
    {
        var label = Element<Label>("Label");
        label.Style = style;
        label.Text = text;
        return label;
    }

    /// <summary>A graphic drawn by a delegate, with the upper left corner at (0, 0).</summary>
    public static Sketch Sketch(string name, Action<SKCanvas, Vector2>? draw = null)
    {
        var sketch = Element<Sketch>(name);
        sketch.Draw = draw;
        sketch.TakesPointer = false;
        return sketch;
    }

    public static Box Box(BoxStyle style)
    {
        var box = Element<Box>("Box");
        box.Style = style;
        return box;
    }
}
