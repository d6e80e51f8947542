namespace MorvaneWorld.Engine.Ui;

/// <summary>Arranges elements along one axis. Remaining space goes to those that grow.</summary>
public abstract class LinearGroup : LayoutGroup
{
    private float[] lengths = [];

    /// <summary>Alignment of the elements along the axis, if none of them grows.</summary>
    public Align Along
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Alignment across the axis, unless an element overrides it by <see cref="RectTransform.Align"/>.</summary>
    public Align Across
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Distributes the available length: first the fixed and natural lengths, then the rest to elements that grow, in proportion. If there
    /// is too little, elements without a fixed length shrink.
    /// </summary>
    protected Span<float> Share(List<RectTransform> children, float room, bool isVertical, float across = 0f)
    {
        if (lengths.Length < children.Count)
            lengths = new float[Math.Max(children.Count, lengths.Length * 2)];
        var result = lengths.AsSpan(0, children.Count);
        room -= Spacing * Math.Max(0, children.Count - 1);
        float taken = 0f, growing = 0f, yielding = 0f;
        for (var i = 0; i < result.Length; i++)
        {
            var child = children[i];
            growing += child.Grow;
            result[i] = child.Grow > 0f ? (isVertical ? child.MinSize.Y : child.MinSize.X)
                : isVertical ? child.HeightFor(WidthAcross(child, across)) : child.PreferredWidth;
            taken += result[i];
            if (child.Grow == 0f && float.IsNaN(isVertical ? child.FixedHeight : child.FixedWidth))
                yielding += result[i];
        }

        if (growing > 0f && taken < room)
            GrowToFit(children, result, room, growing);
        else if (taken > room && yielding > 0f && !isVertical)
            ShrinkToFit(children, result, Math.Min(taken - room, yielding) / yielding);
        return result;
    }

    /// <summary>The width of a child in a column.</summary>
    protected float WidthAcross(RectTransform child, float room) =>
        (child.Align ?? Across) == Align.Stretch && float.IsNaN(child.FixedWidth) ? room : Math.Min(child.PreferredWidth, room);

    protected static float Offset(Align align, float spare) => align switch
    {
        Align.Center => spare / 2,
        Align.End => spare,
        _ => 0f,
    };

    protected float Sum(ReadOnlySpan<float> values)
    {
        var sum = Spacing * Math.Max(0, values.Length - 1);
        foreach (var value in values)
            sum += value;
        return sum;
    }

    private static void GrowToFit(List<RectTransform> children, Span<float> lengths, float room, float growing)
    {
        for (var i = 0; i < lengths.Length; i++)
        {
            if (children[i].Grow == 0f)
                room -= lengths[i];
        }

        for (var i = 0; i < lengths.Length; i++)
        {
            if (children[i].Grow > 0f)
                lengths[i] = Math.Max(lengths[i], room * children[i].Grow / growing);
        }
    }

    private static void ShrinkToFit(List<RectTransform> children, Span<float> lengths, float part)
    {
        for (var i = 0; i < lengths.Length; i++)
        {
            if (children[i].Grow == 0f && float.IsNaN(children[i].FixedWidth))
                lengths[i] = Math.Max(children[i].MinSize.X, lengths[i] * (1 - part));
        }
    }
}
