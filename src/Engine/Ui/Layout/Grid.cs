namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Arranges elements in rows of equal cells. Without a number of columns, each row has as many cells as fit. Without a cell size, the cells
/// share the width of the grid.
/// </summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>0 for as many as fit.</summary>
    public int Columns
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A component of 0 is derived from the available width or the content of the cells.</summary>
    public Vector2 CellSize
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Space between rows, if it differs from that between columns.</summary>
    public float? RowSpacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether each row is only as high as its own cells, instead of as high as the highest cell of all.</summary>
    public bool HasOwnHeights
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Alignment of each row if its cells do not fill the width.</summary>
    public Align Along
    {
        get;
        set => Set(ref field, value);
    }

    protected internal override float MeasureWidth()
    {
        var children = Arranged;
        var width = CellSize.X;
        if (width == 0f)
        {
            foreach (var child in children)
                width = Math.Max(width, child.PreferredWidth);
        }

        var columns = Columns > 0 ? Columns : children.Count;
        return columns * width + Math.Max(0, columns - 1) * Spacing + Padding.Horizontal;
    }

    protected internal override float MeasureHeight(float width)
    {
        var children = Arranged;
        if (children.Count == 0)
            return Padding.Vertical;
        var (columns, cell) = Divide(children, width - Padding.Horizontal);
        var height = -(RowSpacing ?? Spacing);
        for (var first = 0; first < children.Count; first += columns)
            height += HeightOfRow(children, first, columns, cell) + (RowSpacing ?? Spacing);
        return height + Padding.Vertical;
    }

    protected internal override void Arrange()
    {
        var children = Arranged;
        if (children.Count == 0)
            return;
        var room = Rect.Size.X - Padding.Horizontal;
        var (columns, cell) = Divide(children, room);
        var top = Padding.Top;
        for (var first = 0; first < children.Count; first += columns)
        {
            var inRow = Math.Min(columns, children.Count - first);
            var spare = room - inRow * cell.X - (inRow - 1) * Spacing;
            var left = Padding.Left + (Along == Align.Center ? spare / 2 : Along == Align.End ? spare : 0f);
            var height = HeightOfRow(children, first, columns, cell);
            for (var i = 0; i < inRow; i++)
                Place(children[first + i], left + i * (cell.X + Spacing), top, cell.X, height);
            top += height + (RowSpacing ?? Spacing);
        }
    }

    private float HeightOfRow(List<RectTransform> children, int first, int columns, Vector2 cell)
    {
        if (!HasOwnHeights)
            return cell.Y;
        var height = 0f;
        for (var i = first; i < Math.Min(first + columns, children.Count); i++)
            height = Math.Max(height, children[i].HeightFor(cell.X));
        return height;
    }

    private (int Columns, Vector2 Cell) Divide(List<RectTransform> children, float room)
    {
        var width = CellSize.X;
        if (width == 0f && Columns == 0)
        {
            foreach (var child in children)
                width = Math.Max(width, child.PreferredWidth);
        }

        var columns = Columns > 0 ? Columns : Math.Max(1, (int)((room + Spacing) / Math.Max(1f, width + Spacing)));
        if (width == 0f)
            width = (room - (columns - 1) * Spacing) / columns;
        var height = CellSize.Y;
        if (height == 0f && !HasOwnHeights)
        {
            foreach (var child in children)
                height = Math.Max(height, child.HeightFor(width));
        }

        return (columns, new Vector2(width, height));
    }
}
