namespace MorvaneWorld.Engine.Ui;

/// <summary>Position on the screen and in the canvas.</summary>
public sealed partial class RectTransform
{
    private Matrix3x2 toLayer;
    private bool isToLayerKnown;

    /// <summary>The corners on the screen: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new Vector3(rect.X, rect.Top, 0));
        corners[2] = ToWorld(new Vector3(rect.Right, rect.Top, 0));
        corners[3] = ToWorld(new Vector3(rect.Right, rect.Y, 0));
    }

    /// <summary>The bounding rectangle on the screen.</summary>
    public Rect ScreenRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var min = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3]));
            var max = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3]));
            return Rect.Between(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
        }
    }

    /// <summary>Converts a screen position to a point relative to the pivot. Null if the element is scaled to zero.</summary>
    public Vector2? FromScreen(Vector2 point)
    {
        var world = World;
        var flat = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        return Matrix3x2.Invert(flat, out var inverse) ? Vector2.Transform(point, inverse) : null;
    }

    /// <summary>The transformation to the space of the canvas that caches it.</summary>
    internal Matrix3x2 ToLayer
    {
        get
        {
            if (isToLayerKnown)
                return toLayer;
            // Reading the world pose ensures that changes of the parents are reported.
            _ = World;
            toLayer = Canvas is { IsLayer: true } ? Matrix3x2.Identity : Flat();
            if (Canvas is not { IsLayer: true } && ParentRect is { } parent)
                toLayer *= parent.ToLayer;
            isToLayerKnown = true;
            return toLayer;
        }
    }

    /// <summary>Called when the element moves to another canvas, for it and its descendants.</summary>
    internal void ForgetLayer()
    {
        isToLayerKnown = false;
        for (var i = 0; i < Children.Count; i++)
            (Children[i] as RectTransform)?.ForgetLayer();
    }

    protected override void OnPoseChanged()
    {
        isToLayerKnown = false;
        Graphic?.MarkMoved();
        Mask?.MarkMoved();
    }

    private Matrix3x2 Flat()
    {
        var scale = LocalScale;
        var place = LocalPosition + new Vector3(Shift, 0);
        if (LocalRotation.IsIdentity)
            return new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
        var turned = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(LocalRotation);
        return new Matrix3x2(turned.M11, turned.M12, turned.M21, turned.M22, place.X, place.Y);
    }
}
