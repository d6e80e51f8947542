/*
 * Makes all its pointer copies once, at injection, then in each frame puts copy i on touch i and
 * hides the copies that have no touch.
 */
namespace MorvaneWorld.Ui;

/// <summary>Shows touches on the screen, for videos and tests.</summary>
public sealed class CursorCanvas : Component
{
    private readonly List<Transform> pointers = [];

    public required Template PointerTemplate { get; init; }

    /// <summary>
    /// Number of copies, and so the most touches shown at once: with 1, a second finger gets no
    /// pointer.
    /// </summary>
    public int PointerSize { get; init; } = 1;

    public bool IsOn { get; init; }

    private void Construct(Container container)
    {
        for (var i = 0; i < PointerSize; i++)
        {
            var pointer = PointerTemplate.Copy(Transform, container);
            // Hidden until the first update that finds a touch for it.
            pointer.ActiveSelf = false;
            pointers.Add(pointer.Transform);
        }
    }

    protected override void OnUpdate()
    {
        if (!IsOn)
            return;
        var touches = Host.Current.Input.Touches;
        for (var i = 0; i < pointers.Count; i++)
        {
            var isTouched = i < touches.Count;
            pointers[i].Object.ActiveSelf = isTouched;
            if (isTouched)
                pointers[i].Position = new(touches[i].Position, 0f);
        }
    }
}
