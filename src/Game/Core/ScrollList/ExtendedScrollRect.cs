namespace MorvaneWorld.Core;

/// <summary>
/// A virtualised list: creates only as many slots as are visible, and rebinds slots that scroll out on one side to the items that appear
/// on the other.
/// </summary>
public class ExtendedScrollRect<T> : ScrollView
{
    /// <summary>Number of additional rows, for those that are partly visible.</summary>
    private const int BUFFER_SIZE = 2;

    private readonly List<T> dataList = [];
    private readonly List<IExtendedScrollRectElement<T>> slots = [];
    private Func<T, IExtendedScrollRectElement<T>>? instantiateSlot;
    private int itemsPerRow = 1;
    private int rows;
    private int firstRow;
    private bool isInitializing;

    /// <summary>Space between the items and the edges of the content.</summary>
    public Edges Padding { get; set; }

    public Vector2 Spacing { get; set; }

    /// <summary>
    /// Size of a slot. A component of 0 across the list means the full width; where the list is several screens wide, that many stand side
    /// by side.
    /// </summary>
    public Vector2 ItemSize { get; set; } = new(0, 100);

    public bool IsGrid { get; set; }

    /// <summary>Number of columns in a grid; 0 for as many as fit.</summary>
    public int GridFixedSize { get; set; }

    public bool IsInitialized { get; private set; }

    public int Count => dataList.Count;

    private float Pitch => Vertical ? ItemSize.Y + Spacing.Y : ItemSize.X + Spacing.X;

    private float PitchAcross => Vertical ? ItemSize.X + Spacing.X : ItemSize.Y + Spacing.Y;

    private float Start => Vertical ? Padding.Top : Padding.Left;

    private int RequiredSlotAmount => rows * itemsPerRow;

    /// <summary>Shows a list of items. The function creates a slot and is called once for each slot that is needed.</summary>
    public void Initialize(IEnumerable<T>? dataSet, Func<T, IExtendedScrollRectElement<T>> instantiateSlotFunction)
    {
        if (Vertical && Horizontal)
            throw new InvalidOperationException($"{this} must scroll either horizontally or vertically.");
        dataList.Clear();
        dataList.AddRange(dataSet ?? []);
        instantiateSlot ??= instantiateSlotFunction;
        if (IsInitialized)
        {
            ResetPosition();
            return;
        }

        if (isInitializing)
            return;
        isInitializing = true;
        // The size of the viewport is known only after layout.
        Host.Current.Ui.AfterLayout(FinishInitialization);
    }

    /// <summary>Appends an item. The callback receives its slot if it is visible.</summary>
    public void AddData(T data, Action<IExtendedScrollRectElement<T>>? onAppliedToSlotCallback = null) =>
        AddData([data], onAppliedToSlotCallback);

    public void AddData(IEnumerable<T> dataCollection, Action<IExtendedScrollRectElement<T>>? onAppliedToSlotCallback = null)
    {
        var first = dataList.Count;
        dataList.AddRange(dataCollection);
        if (!IsInitialized)
            return;
        Fit();
        if (onAppliedToSlotCallback is null)
            return;
        foreach (var slot in slots)
        {
            if (slot.IsEnabled && slot.DataIndex >= first)
                onAppliedToSlotCallback(slot);
        }
    }

    /// <summary>Replaces the items without changing the scroll position.</summary>
    public void ReplaceData(IEnumerable<T> dataCollection)
    {
        dataList.Clear();
        AddData(dataCollection);
    }

    public void RemoveData(T data) => RemoveData(dataList.IndexOf(data));

    public void RemoveData(int index)
    {
        if (index < 0)
            return;
        dataList.RemoveAt(index);
        if (IsInitialized)
            Fit();
    }

    public void ClearData()
    {
        dataList.Clear();
        ResetPosition();
    }

    public void SortData(Comparison<T> comparison)
    {
        dataList.Sort(comparison);
        if (IsInitialized)
            ShowRows(anew: true);
    }

    /// <summary>Changes the size of the slots along the list.</summary>
    public void ChangeItemSize(float newSize)
    {
        ItemSize = Vertical ? ItemSize with { Y = newSize } : ItemSize with { X = newSize };
        if (IsInitialized)
            Fit();
    }

    public void ChangePadding(Edges margins)
    {
        Padding = margins;
        if (IsInitialized)
            Fit();
    }

    public void ChangeTopPadding(int top) => ChangePadding(Padding with { Top = top });

    public void GoToPositionOf(T data)
    {
        if (dataList.IndexOf(data) is >= 0 and var index)
            GoToPositionOf(index);
        else
            ResetPosition();
    }

    /// <summary>Scrolls the item's row to the start of the viewport, or as near as possible.</summary>
    public void GoToPositionOf(int targetIndex)
    {
        StopMovement();
        SetOffset(targetIndex / itemsPerRow * Pitch);
        if (IsInitialized)
            ShowRows(anew: true);
    }

    public void ResetPosition()
    {
        StopMovement();
        SetOffset(0);
        if (IsInitialized)
            Fit();
    }

    /// <summary>Calls the function for each slot in the order of the list until it returns false.</summary>
    public void ForEachSlot<K>(Func<K, T?, bool> functionWithBreakCondition)
        where K : IExtendedScrollRectElement<T>
    {
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[(firstRow * itemsPerRow + i) % slots.Count];
            if (!functionWithBreakCondition((K)slot, slot.Data))
                return;
        }
    }

    protected override void OnRectChanged()
    {
        if (IsInitialized)
            Fit();
    }

    private void FinishInitialization()
    {
        if (IsDestroyed)
            return;
        isInitializing = false;
        IsInitialized = true;
        var content = Content!;
        content.AnchorMin = Vertical ? Anchor.TopLeft : Anchor.BottomLeft;
        content.AnchorMax = Vertical ? Anchor.TopRight : Anchor.TopLeft;
        content.Pivot = Vertical ? Anchor.Top : Anchor.Left;
        SetOffset(0);
        Scrolled.Add(_ => ShowRows(anew: false));
        Fit();
    }

    /// <summary>Determines the number of slots that fit the viewport, and updates them.</summary>
    private void Fit()
    {
        var view = Viewport.Size;
        var (along, across) = Vertical ? (view.Y, view.X) : (view.X, view.Y);
        var perRow = IsGrid ? SlotsPerGridRow(across) : Vertical ? Math.Max(1, (int)(across / Screen.DefaultWidth)) : 1;
        var fitting = Math.Max(0, (int)(along / Pitch)) + BUFFER_SIZE;
        if (perRow != itemsPerRow || fitting != rows)
        {
            itemsPerRow = perRow;
            rows = fitting;
            // Items are mapped to slots modulo the number of slots, which has changed.
            while (slots.Count > RequiredSlotAmount)
            {
                slots[^1].RectTransform.Object.Destroy();
                slots.RemoveAt(slots.Count - 1);
            }
        }

        var rowCount = (dataList.Count + itemsPerRow - 1) / itemsPerRow;
        var length = (Vertical ? Padding.Vertical : Padding.Horizontal)
            + Math.Max(0, rowCount * Pitch - (Vertical ? Spacing.Y : Spacing.X));
        Content!.SizeDelta = Vertical ? new Vector2(0, length) : new Vector2(length, 0);
        ShowRows(anew: true);
    }

    private int SlotsPerGridRow(float width)
    {
        if (GridFixedSize > 0)
            return GridFixedSize;
        var room = width - (Vertical ? Padding.Horizontal - Spacing.X : Padding.Vertical - Spacing.Y);
        return Math.Max(1, (int)(room / PitchAcross));
    }

    private void ShowRows(bool anew)
    {
        var offset = Vertical ? Content!.AnchoredPosition.Y : -Content!.AnchoredPosition.X;
        var lastStart = Math.Max(0, (dataList.Count + itemsPerRow - 1) / itemsPerRow - rows);
        var row = Math.Clamp((int)((offset - Start) / Pitch), 0, lastStart);
        if (row == firstRow && !anew)
            return;
        firstRow = row;
        for (var index = row * itemsPerRow; index < row * itemsPerRow + RequiredSlotAmount; index++)
        {
            if (slots.Count < RequiredSlotAmount && index % RequiredSlotAmount >= slots.Count)
            {
                if (index >= dataList.Count)
                    return;
                AddSlots(index);
            }

            var slot = slots[index % RequiredSlotAmount];
            if (anew || slot.DataIndex != index)
                Show(slot, index);
        }
    }

    private void AddSlots(int index)
    {
        while (slots.Count <= index % RequiredSlotAmount)
        {
            var slot = instantiateSlot!(dataList[index]);
            slot.RectTransform.SetParent(Content, keepWorldPose: false);
            slots.Add(slot);
        }
    }

    private void Show(IExtendedScrollRectElement<T> slot, int index)
    {
        var exists = index < dataList.Count;
        slot.Enable(exists);
        slot.SetData(exists ? dataList[index] : default, index);
        var (row, place) = Math.DivRem(index, itemsPerRow);
        var rect = slot.RectTransform;
        var size = ItemSize;
        if (size.X <= 0 && itemsPerRow > 1)
            size.X = (Content!.Size.X - Padding.Horizontal + Spacing.X) / itemsPerRow - Spacing.X;
        var isWide = (Vertical ? size.X : size.Y) <= 0;
        rect.AnchorMin = isWide && !Vertical ? Anchor.BottomLeft : Anchor.TopLeft;
        rect.AnchorMax = isWide && Vertical ? Anchor.TopRight : Anchor.TopLeft;
        rect.Pivot = Anchor.TopLeft;
        rect.SizeDelta = !isWide ? size
            : Vertical ? new Vector2(-Padding.Horizontal, ItemSize.Y)
            : new Vector2(ItemSize.X, -Padding.Vertical);
        rect.AnchoredPosition = new Vector2(
            Padding.Left + (size.X + Spacing.X) * (Vertical ? place : row),
            -Padding.Top - (ItemSize.Y + Spacing.Y) * (Vertical ? row : place));
    }

    private void SetOffset(float offset)
    {
        if (Content is not { } content)
            return;
        var target = Vertical ? new Vector2(content.AnchoredPosition.X, offset) : new Vector2(-offset, content.AnchoredPosition.Y);
        content.AnchoredPosition = target;
        if (IsInitialized)
            content.AnchoredPosition = target + Beyond(target);
    }
}
