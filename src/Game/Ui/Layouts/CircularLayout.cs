namespace MorvaneWorld.Ui;

/// <summary>Something that a <see cref="CircularLayout"/> places.</summary>
public interface ICircularLayoutObject
{
    /// <summary>Whether it takes part.</summary>
    bool Order();

    Transform GetTransform();
}

/// <summary>Places what lies right below it on a circle, or on a part of one. Angles are in degrees; 0 is at the right, 90 above.</summary>
public sealed class CircularLayout : Component
{
    public enum Method
    {
        /// <summary>Evenly all around.</summary>
        WholeLayout = 0,

        /// <summary>From one end of <see cref="FillAngle"/> to the other.</summary>
        Angle = 1,

        /// <summary>One every <see cref="AnglePerObject"/>.</summary>
        AngleOffset = 2,
    }

    public enum Side
    {
        /// <summary>Beginning at <see cref="CircularLayout.AngleOffset"/>.</summary>
        Circular = 0,

        /// <summary>To both sides of it.</summary>
        Mirror = 1,
    }

    private readonly List<ICircularLayoutObject> children = [];

    public float FillAngle { get; init; } = 360f;

    /// <summary>Makes the circle larger than the element.</summary>
    public float SizeOffset { get; init; }

    public float AnglePerObject { get; init; }

    public float AngleOffset { get; init; }

    public Method Placing { get; init; }

    public Side Direction { get; init; }

    /// <summary>To be called when objects have come, gone or changed their mind.</summary>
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
