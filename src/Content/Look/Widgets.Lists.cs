namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>A vertical list that scrolls if necessary. Elements can be added to its content later.</summary>
    public static ScrollView Scroll(float spacing, params ReadOnlySpan<Part> children)
    {
        // Space for the shadows of the rows at the sides of the list.
        const float side = 20;
        var content = Elements.Column(spacing, children).Named("Content").Pad(new Edges(side, 0)).Fit(width: false)
            .Dock(Anchor.Top, 0);
        var viewport = Elements.Element<CanvasGroup>("Viewport", content).Cut(12).Stretch(new Edges(-side, 0));
        // Does not move while the player swipes to another page.
        var view = Elements.Element<Image>("Scroll", viewport, ScrollBar().Out(out var bar)).Object
            .Add(new TouchScroll { MinimumDragToMove = new Vector2(12) });
        view.Content = content.Rect;
        view.Viewport = viewport.Rect;
        view.With(new ScrollRectConstraint { ScrollRect = view, MaxTopOffset = 160, MaxBotOffset = 160 });
        bar.View = view;
        return view;
    }

    /// <summary>A virtualised list, which reuses its slots. An item width of 0 fills the list's width.</summary>
    /// <param name="overhang">Space on both sides for the shadows of the slots.</param>
    public static TList LongList<TList, TItem>(Vector2 itemSize, float spacing, float overhang = 0)
        where TList : ExtendedScrollRect<TItem>, new()
    {
        var content = Elements.Element<CanvasGroup>("Content");
        var viewport = Elements.Element<CanvasGroup>("Viewport", content).Cut(12).Stretch(new Edges(-overhang, 0));
        var list = Elements.Element<TList>("List", viewport, ScrollBar().Out(out var bar)).With(new Image());
        list.Content = content.Rect;
        list.Viewport = viewport.Rect;
        bar.View = list;
        list.ItemSize = itemSize;
        list.Spacing = new Vector2(spacing);
        list.Padding = new Edges(overhang, 0);
        return list;
    }

    public static ExtendedScrollRect<T> LongList<T>(Vector2 itemSize, float spacing) => LongList<ExtendedScrollRect<T>, T>(itemSize, spacing);

    /// <summary>A clickable row of a list: picture, title with a note below, and an element at the end.</summary>
    public static Button ListRow(Sprite? icon, string title, string note = "", Part end = default)
    {
        var words = Elements.Column(2, Elements.Label(title, Lettering.Title with { Size = 44 }).OneLine().ShrinkTo(36)).Grow();
        if (note.Length > 0)
            words.Holds(Note(note).OneLine());
        var row = Elements.Element<Button>("ListRow", icon is null ? null : Elements.Image(icon, 104), words, end);
        row.With(new Row { Spacing = 28, Padding = new Edges(28, 20) }).With(new Box { Style = Plates.Card }).AtLeast(0, 144);
        SetPlate(row, Plates.Card, Plates.EmptySlot);
        return row.Heard();
    }

    /// <summary>A message in the centre of the screen, over a dimmed background.</summary>
    public static CanvasGroup Dialog(string title, string text, params ReadOnlySpan<Part> buttons)
    {
        var answers = Elements.Row(Gap, buttons);
        foreach (var button in answers.Transform.Children)
            ((RectTransform)button).Grow = 1;
        var panel = Panel(
            Title(title).Centered(),
            Divider(),
            Text(text).Centered(),
            Elements.Space(0),
            answers).Fit(width: false).Width(945).Pin(Anchor.Center).Appears();
        return Elements.Element<CanvasGroup>("Dialog", Dim(), panel).Stretch();
    }

    /// <summary>A thin scroll bar at the right edge of a list. Its view must be set.</summary>
    public static ScrollBar ScrollBar()
    {
        var handle = Elements.Box(new BoxStyle { Corner = 6, Top = Palette.Edge, Bottom = Palette.Edge.Darker(0.8f) }).Stretch();
        handle.TakesPointer = false;
        var bar = Elements.Element<ScrollBar>("ScrollBar", handle).With(new Image());
        bar.Handle = handle.Rect;
        bar.TakesFocus = false;
        bar.Rect.AnchorMin = Anchor.BottomRight;
        bar.Rect.AnchorMax = Anchor.TopRight;
        bar.Rect.SizeDelta = new Vector2(10, -16);
        bar.Rect.AnchoredPosition = new Vector2(30, 0);
        bar.Look = (state, _) => handle.FadeTo(handle.Style.Filled(state is ControlState.Normal ? Palette.Edge : Palette.EdgeLit));
        return bar;
    }
}
