namespace MorvaneWorld.Ui;

/// <summary>One entry of a <see cref="CircularSelector"/>.</summary>
/// <param name="ShowCentered">Called with the distance from the centre: 1 for the centred entry, 0 for its neighbours.</param>
public sealed record SelectorBox(Button Button, Action<float> ShowCentered);

/// <summary>
/// A circular carousel, turned by a swipe, a click on a neighbour or the wheel. The centred entry is the choice. In a wide window all entries
/// stand side by side, if they have room, and the frame moves to the choice.
/// </summary>
public sealed class CircularSelector : WindowLayout, IDrag, IEndDrag, IWheel
{
    private const float SnapSpeed = 14;
    private const float Gap = 6;

    /// <summary>What the row of all entries leaves free of the selector's width.</summary>
    private const float Margin = 26;

    /// <summary>Width of an entry below which they do not stand side by side.</summary>
    private const float MinWidth = 190;

    private readonly List<SelectorBox> boxes = [];
    [Inject] private SignalBus signalBus = null!;

    // In entries. Not wrapped, so that the carousel takes the shorter way.
    private float position;
    private int centered;
    private bool isDragged;

    /// <summary>Raised with the index of the centred entry.</summary>
    public event Action<int>? Changed;

    /// <summary>Distance between two entries of the carousel in UI units.</summary>
    public required float Spacing { get; init; }

    /// <summary>Marks the choice.</summary>
    public required RectTransform Frame { get; init; }

    /// <summary>Creates the view of an entry from its text and icon.</summary>
    public required Func<string, Sprite?, SelectorBox> CreateBox { get; init; }

    public IReadOnlyList<SelectorBox> Boxes => boxes;

    public int Count => boxes.Count;

    /// <summary>Whether all entries stand side by side.</summary>
    public bool ShowsAll => ScreenMetrics.IsWide && Count > 0 && WidePitch >= MinWidth;

    public int SelectedIndex => Count == 0 ? 0 : (centered % Count + Count) % Count;

    /// <summary>Distance between two entries that stand side by side.</summary>
    private float WidePitch => (this.Rect.Width - Margin) / Count;

    /// <summary>Replaces the entries and centres the first one without raising <see cref="Changed"/>.</summary>
    public void SetEntries(IEnumerable<(string Text, Sprite? Icon)> entries)
    {
        boxes.ForEach(box => box.Button.Object.Destroy());
        boxes.Clear();
        foreach (var (index, (text, icon)) in entries.Index())
        {
            boxes.Add(CreateBox(text, icon));
            boxes[index].Button.OnClick(() => Center((int)MathF.Round(position + OffsetOf(index))));
        }

        Rewind();
    }

    /// <summary>Returns to the first entry without an animation or event.</summary>
    public void Reset()
    {
        Rewind();
        Changed?.Invoke(0);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (Count < 2 || ShowsAll)
            return;
        isDragged = true;
        position -= pointer.Delta.X / Host.Current.Ui.UnitSize / Spacing;
        Center((int)MathF.Round(position));
        Arrange();
    }

    public void OnEndDrag(PointerEvent pointer) => isDragged = false;

    public void OnWheel(PointerEvent pointer) => Center(centered - Host.Current.Input.WheelSteps);

    protected override void OnUpdate()
    {
        if (isDragged || position == centered)
            return;
        var left = (centered - position) * MathF.Exp(-SnapSpeed * Host.Current.Clock.UnscaledFrameTime);
        position = MathF.Abs(left) < 0.002f ? centered : centered - left;
        Arrange();
    }

    protected override void Arrange()
    {
        var showsAll = ShowsAll;
        var pitch = showsAll ? WidePitch : Spacing;
        var chosen = 0f;
        for (var i = 0; i < Count; i++)
        {
            var offset = OffsetOf(i);
            var centering = MathF.Max(0, 1 - MathF.Abs(offset));
            var x = pitch * (showsAll ? i - (Count - 1) / 2f : offset);
            chosen += centering * x;
            var button = boxes[i].Button;
            button.Rect.Width = pitch - Gap;
            button.Rect.AnchoredPosition = new Vector2(x, 0);
            button.Object.ActiveSelf = showsAll || isDragged || MathF.Abs(offset) < 1.9f;
            button.Fade(showsAll ? 1 : Math.Clamp(2 * (1.5f - MathF.Abs(offset)), 0, 1));
            boxes[i].ShowCentered(centering);
        }

        Frame.Width = pitch + 4;
        Frame.AnchoredPosition = new Vector2(showsAll ? chosen : 0, 0);
    }

    private void Rewind()
    {
        position = 0;
        centered = 0;
        isDragged = false;
        Arrange();
    }

    private void Center(int entry)
    {
        if (entry == centered || Count < 2)
            return;
        centered = entry;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ToggleOn));
        Changed?.Invoke(SelectedIndex);
    }

    private float OffsetOf(int index) => MathF.IEEERemainder(index - position, Count);
}
