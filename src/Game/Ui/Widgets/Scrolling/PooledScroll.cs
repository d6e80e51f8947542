namespace MorvaneWorld.Ui;

/// <summary>An element of a <see cref="PooledScroll{TElementData, TElementView}"/>. The list sets index and position.</summary>
public interface IPooledScrollElementData
{
    int Index { get; set; }

    /// <summary>Distance from the start of the content.</summary>
    float Position { get; set; }

    /// <summary>Its length along the list.</summary>
    float Size { get; set; }
}

/// <summary>A pooled view, which shows different elements over time.</summary>
public abstract class PooledScrollElementView<TElementData> : Component, IPooled<TElementData>
{
    public TElementData? Data { get; private set; }

    public IPool? Pool { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void OnDespawned()
    {
    }

    public virtual void OnSpawned(TElementData values, IPool pool)
    {
        Data = values;
        Pool = pool;
    }

    public virtual void Despawn()
    {
        var pool = Pool;
        Pool = null;
        pool?.Despawn(this);
    }
}

/// <summary>
/// A virtualised list of elements with different lengths. Only elements near the viewport have a view. What is in the middle of the viewport
/// stays there when the window changes its size.
/// </summary>
public class PooledScroll<TElementData, TElementView> : Component
    where TElementData : class, IPooledScrollElementData
    where TElementView : PooledScrollElementView<TElementData>
{
    private readonly Dictionary<int, TElementView> activeElementViews = [];
    private readonly List<int> removeIndexes = [];
    private TElementData[] elements = [];
    private Func<TElementData, TElementView>? createViewMethod;

    /// <summary>What is in the middle of the viewport, or shall be there as soon as the list is long enough.</summary>
    private float centre;
    private float shownOffset;

    public required ScrollView ScrollRect { get; init; }

    public float TopPadding { get; init; }

    /// <summary>Added to the position of an element that is scrolled to the centre.</summary>
    public float BottomPadding { get; init; }

    public float Spacing { get; init; }

    /// <summary>Distance from the viewport within which elements have a view.</summary>
    public float VisibilityThreshold { get; init; } = 500f;

    public bool Initialized { get; private set; }

    /// <summary>Whether the list runs from left to right. Change it only while the list is empty.</summary>
    public bool IsSideways
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ScrollRect.Horizontal = value;
            ScrollRect.Vertical = !value;
            Content.Dock(value ? Anchor.Left : Anchor.Top, 0);
        }
    }

    public IReadOnlyDictionary<int, TElementView> ActiveElementViews => activeElementViews;

    private RectTransform Content => ScrollRect.Content!;

    private float Window => IsSideways ? ScrollRect.Viewport.Size.X : ScrollRect.Viewport.Size.Y;

    private float Length => IsSideways ? Content.Size.X : Content.Size.Y;

    private float Offset => IsSideways ? -Content.AnchoredPosition.X : Content.AnchoredPosition.Y;

    public void Initialize(Func<TElementData, TElementView> createView, IReadOnlyList<TElementData> dataList, int startingElementIndex)
    {
        CleanUp();
        createViewMethod = createView;
        elements = [.. dataList];
        var position = TopPadding;
        for (var i = 0; i < elements.Length; i++)
        {
            elements[i].Index = i;
            elements[i].Position = position;
            position += elements[i].Size + Spacing;
        }

        if (IsSideways)
            Content.Width = position;
        else
            Content.Height = position;
        ScrollRect.Scrolled.Add(OnScrolled);
        ChangePosition(startingElementIndex >= elements.Length ? 0 : startingElementIndex);
        Initialized = true;
    }

    public void CleanUp()
    {
        Initialized = false;
        ScrollRect.Scrolled.Remove(OnScrolled);
        foreach (var view in activeElementViews.Values)
            view.Despawn();
        activeElementViews.Clear();
        elements = [];
    }

    /// <summary>Scrolls an element to the centre of the viewport, or as near as possible.</summary>
    public void ChangePosition(int index)
    {
        if (elements.Length == 0)
            return;
        var element = elements[Math.Clamp(index, 0, elements.Length - 1)];
        centre = BottomPadding + element.Position + element.Size * 0.5f;
        GoToCentre();
        ShowVisible();
    }

    public void Show() => Object.ActiveSelf = true;

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnDestroyed() => CleanUp();

    protected override void OnRectChanged() => Host.Current.Ui.AfterLayout(() =>
    {
        if (!Initialized)
            return;
        GoToCentre();
        ShowVisible();
    });

    private void GoToCentre()
    {
        var way = Length - Window;
        var part = way <= 0f ? 0f : Math.Clamp((centre - Window * 0.5f) / way, 0f, 1f);
        if (IsSideways)
            ScrollRect.HorizontalPosition = part;
        else
            ScrollRect.VerticalPosition = 1f - part;
        shownOffset = Offset;
    }

    private void OnScrolled(Vector2 position)
    {
        if (!Initialized)
            return;
        if (Math.Abs(Offset - shownOffset) > 1f)
        {
            shownOffset = Offset;
            centre = Offset + Window * 0.5f;
        }

        ShowVisible();
    }

    private void ShowVisible()
    {
        var top = Offset - VisibilityThreshold;
        var bottom = Offset + Window + VisibilityThreshold;
        removeIndexes.Clear();
        foreach (var index in activeElementViews.Keys)
        {
            if (!IsWithin(elements[index], top, bottom))
                removeIndexes.Add(index);
        }

        foreach (var index in removeIndexes)
        {
            activeElementViews.Remove(index, out var view);
            view!.Despawn();
        }

        for (var i = FirstEndingAfter(top); i < elements.Length && elements[i].Position <= bottom; i++)
        {
            if (!activeElementViews.ContainsKey(i))
                activeElementViews[i] = MakeView(elements[i]);
        }
    }

    private static bool IsWithin(TElementData element, float top, float bottom) =>
        element.Position <= bottom && element.Position + element.Size >= top;

    private int FirstEndingAfter(float top)
    {
        var low = 0;
        var high = elements.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (elements[middle].Position + elements[middle].Size >= top)
                high = middle;
            else
                low = middle + 1;
        }

        return low;
    }

    private TElementView MakeView(TElementData element)
    {
        var view = createViewMethod!(element);
        var rect = view.RectTransform;
        rect.SetParent(Content, keepWorldPose: false);
        if (IsSideways)
        {
            rect.Dock(Anchor.Left, element.Size, element.Position);
            return view;
        }

        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Anchor.Top;
        rect.AnchoredPosition = new Vector2(0, -element.Position);
        return view;
    }
}
