namespace MorvaneWorld.Ui;

/// <summary>An element placed by a <see cref="CircularLayout"/>.</summary>
public interface ICircularLayoutObject
{
    /// <summary>Whether the element is included in the layout.</summary>
    bool Order();

    Transform GetTransform();
}

/// <summary>Places its children on a circle or an arc. Angles are in degrees, counter-clockwise from the right.</summary>
public sealed class CircularLayout : Component
{
    public enum Method
    {
        /// <summary>Distributed evenly over the whole circle.</summary>
        WholeLayout = 0,

        /// <summary>Distributed evenly over <see cref="FillAngle"/>.</summary>
        Angle = 1,

        /// <summary>At intervals of <see cref="AnglePerObject"/>.</summary>
        AngleOffset = 2,
    }

    public enum Side
    {
        /// <summary>Starting at <see cref="CircularLayout.AngleOffset"/>.</summary>
        Circular = 0,

        /// <summary>Centred at <see cref="CircularLayout.AngleOffset"/>.</summary>
        Mirror = 1,
    }

    private readonly List<ICircularLayoutObject> children = [];

    public float FillAngle { get; init; } = 360f;

    /// <summary>Added to the size of the element to get that of the circle.</summary>
    public float SizeOffset { get; init; }

    public float AnglePerObject { get; init; }

    public float AngleOffset { get; init; }

    public Method Placing { get; init; }

    public Side Direction { get; init; }

    /// <summary>Updates the layout. Call it after elements were added, removed or changed.</summary>
    public void Refresh()
    {
        Collect();
        var radius = (this.Rect.Size.X + SizeOffset) / 2f;
        for (var i = 0; i < children.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(AngleOf(i, children.Count) * MathF.PI / 180f);
            children[i].GetTransform().LocalPosition = new Vector3(radius * cos, radius * sin, 0f);
        }
    }

    internal float AngleOf(int index, int count)
    {
        if (count < 2)
            return 0f;
        var isMirrored = Placing == Method.AngleOffset && Direction == Side.Mirror;
        var (fill, parts) = Placing switch
        {
            Method.Angle => (FillAngle, count - 1),
            Method.AngleOffset => (AnglePerObject * count, isMirrored ? count - 1 : count),
            _ => (360f, count),
        };
        var start = isMirrored ? AngleOffset - AnglePerObject * count / 2f : AngleOffset;
        return start + fill / parts * index;
    }

    protected override void OnStarted() => Refresh();

    private void Collect()
    {
        children.Clear();
        foreach (var child in Transform.Children)
        {
            if (child.Object.ActiveSelf && child.Object.GetComponent<ICircularLayoutObject>() is { } found && found.Order())
                children.Add(found);
        }
    }
}
