/*
 * Layouts compute their height from the elements added to them and store it in Height. Its setter
 * raises Updated only on a change, and a parent layout has subscribed its own RecalculateHeight to
 * that event, so a change climbs from layout to layout. The concrete layouts need Initialize
 * before they can calculate anything.
 */
namespace MorvaneWorld.Ui;

/// <summary>
/// A layout as high as its elements. Layouts can be nested; a change of height is propagated to the root immediately, not at the end of the
/// frame.
/// </summary>
public abstract class AutoHeightLayout : AutoHeightLayoutElement
{
    private readonly List<IAutoHeightLayoutElement> elements = [];

    protected IReadOnlyList<IAutoHeightLayoutElement> Elements => elements;

    /// <summary>
    /// To add several elements, pass false for recalculateAfter and call RecalculateHeight once at
    /// the end.
    /// </summary>
    public void AddElement(IAutoHeightLayoutElement element, bool recalculateAfter = true)
    {
        elements.Add(element);
        if (recalculateAfter)
            RecalculateHeight();
        element.Updated += RecalculateHeight;
        element.Destroyed += OnElementDestroyed;
    }

    public void RemoveElement(IAutoHeightLayoutElement element, bool recalculateAfter = true)
    {
        // Unsubscribing keeps a removed element from triggering this layout any more.
        element.Updated -= RecalculateHeight;
        element.Destroyed -= OnElementDestroyed;
        elements.Remove(element);
        if (recalculateAfter)
            RecalculateHeight();
    }

    public abstract void RecalculateHeight();

    protected void UpdateHeight(RectTransform rect, float height)
    {
        rect.Height = height;
        // Set last, because it may make the parent recalculate at once.
        Height = height;
    }

    private void OnElementDestroyed(IAutoHeightLayoutElement element)
    {
        // A layout that is itself destroyed no longer needs a new height.
        if (!IsDestroyed)
            RemoveElement(element);
    }
}

/// <summary>Rows of cells of equal height.</summary>
public class AutoHeightGridLayout : AutoHeightLayout
{
    private RectTransform? rect;
    private Grid? grid;

    /// <param name="grid">Must have a fixed number of columns.</param>
    public void Initialize(RectTransform rect, Grid grid)
    {
        this.rect = rect;
        this.grid = grid;
    }

    public override void RecalculateHeight()
    {
        // Elements may be added before Initialize, which does not recalculate by itself.
        if (rect is null || grid is null)
            return;
        var columns = Math.Max(1, grid.Columns);
        // Rounds up, so 7 elements in 3 columns take 3 rows.
        var rows = (Elements.Count + columns - 1) / columns;
        var height = grid.Padding.Vertical + (grid.RowSpacing ?? grid.Spacing) * Math.Max(0, rows - 1);
        for (var row = 0; row < rows; row++)
            height += Elements[row].Height;
        UpdateHeight(rect, height);
    }
}

/// <summary>Elements in a column.</summary>
public class AutoHeightVerticalLayout : AutoHeightLayout
{
    private RectTransform? rect;
    private Column? column;

    public void Initialize(RectTransform rect, Column column)
    {
        this.rect = rect;
        this.column = column;
    }

    public override void RecalculateHeight()
    {
        if (rect is null || column is null)
            return;
        // Spacing lies only between elements: 4 of them have 3 gaps, and an empty column has none.
        var spacing = column.Spacing * Math.Max(0, Elements.Count - 1);
        UpdateHeight(rect, column.Padding.Vertical + spacing + Elements.Sum(element => element.Height));
    }
}
