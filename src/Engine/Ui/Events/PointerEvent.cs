namespace MorvaneWorld.Engine.Ui;

/// <summary>Data of a pointer event. One instance is reused from press to release: do not keep a reference.</summary>
public sealed class PointerEvent
{
    /// <summary>Position on the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the previous frame.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Whether the press ends without a release, because the window lost the focus. It must then have no effect.</summary>
    public bool IsCanceled { get; internal set; }

    /// <summary>Wheel notches times 0.1, positive when scrolling up.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The front element under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element that received the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The element that is being dragged.</summary>
    public SceneObject? Dragged { get; internal set; }

    internal SceneObject? ClickTarget { get; set; }
}
