/*
 * Clamps the size wanted by the base class on each axis separately; a minimum must not exceed its
 * maximum, or Math.Clamp throws.
 */
namespace MorvaneWorld.Ui;

/// <summary>Resizes an element to its content, within limits.</summary>
public sealed class BoundedContentSizeFitter : SizeFitter
{
    public float MinX { get; set; }

    public float MaxX { get; set; } = float.MaxValue;

    public float MinY { get; init; }

    public float MaxY { get; init; } = float.MaxValue;

    protected override float LimitWidth(float wanted) => Math.Clamp(wanted, MinX, MaxX);

    protected override float LimitHeight(float wanted) => Math.Clamp(wanted, MinY, MaxY);
}
