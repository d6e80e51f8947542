namespace MorvaneWorld.Poi;

/// <summary>Keeps an icon above a figure whose size changes with the distance.</summary>
public sealed class IconAnchor : Component
{
    private Transform? figure;
    private Vector3 offset;
    private float top;

    /// <param name="figure">A sibling of this object.</param>
    /// <param name="top">Height of the figure, in its local space.</param>
    /// <param name="offset">Position of the icon relative to the top.</param>
    public void StandOn(Transform figure, float top, Vector3 offset)
    {
        this.figure = figure;
        this.top = top;
        this.offset = offset;
        Follow();
    }

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (figure is { Object.IsDestroyed: false })
            Transform.LocalPosition = offset + Vector3.UnitY * top * figure.LocalScale.Y;
    }
}
