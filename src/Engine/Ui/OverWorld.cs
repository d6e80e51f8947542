using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Keeps an element over a place of the 3D picture: names over heads, marks on the map, numbers that fly up from a hit. What
/// lies behind the camera does not show.
/// </summary>
public sealed class OverWorld : Component
{
    private CanvasGroup? group;

    public required Camera Camera { get; set; }

    /// <summary>What it belongs to; without one, <see cref="Offset"/> is a place of the world.</summary>
    public Transform? Target { get; set; }

    public Vector3 Offset { get; set; }

    /// <summary>From there, in units of the interface.</summary>
    public Vector2 Lift { get; set; }

    /// <summary>Metres at which it has its own size, smaller beyond and larger before; 0 = always its own size.</summary>
    public float FullSizeAt { get; set; }

    public float SmallestScale { get; set; } = 0.4f;

    public float LargestScale { get; set; } = 1.6f;

    public bool IsInView { get; private set; }

    protected internal override void OnCreated() => group = GetComponent<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    protected internal override void OnFollowPicture()
    {
        if (Target is { Object.IsDestroyed: true } || Camera.IsDestroyed)
        {
            Show(false);
            return;
        }

        var seen = Camera.WorldToScreen((Target?.Position ?? Vector3.Zero) + Offset);
        Show(seen.Z > Camera.Near);
        if (!IsInView)
            return;
        var unit = Host.Current.Ui.UnitSize;
        this.Rect.Position = new Vector3(new Vector2(seen.X, seen.Y) + Lift * unit, 0);
        if (FullSizeAt > 0f)
            this.Rect.LocalScale = new Vector3(Math.Clamp(FullSizeAt / seen.Z, SmallestScale, LargestScale));
    }

    private void Show(bool isInView)
    {
        IsInView = isInView;
        if (group is { } all && (all.Alpha > 0f) != isInView)
            (all.Alpha, all.BlocksPointer) = (isInView ? 1f : 0f, isInView);
    }
}
