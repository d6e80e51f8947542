namespace MorvaneWorld.Core;

/// <summary>
/// The primary pointer. Properties ignore presses on the user interface, except those that end in <c>IgnoreUI</c>. The origin is the lower
/// left corner.
/// </summary>
public interface IInputController
{
    /// <summary>A click beside the interface. A stroke is none.</summary>
    event Action? Clicked;

    bool PointerPressed { get; }

    bool PointerPressedIgnoreUI { get; }

    /// <summary>Also true while the press is on the user interface, and when it is cancelled.</summary>
    bool PointerReleased { get; }

    /// <summary>Whether the press has ended without a release, because the window lost the focus. It must then have no effect.</summary>
    bool PointerCanceled { get; }

    bool PointerHeldDown { get; }

    bool PointerHeldDownIgnoreUI { get; }

    /// <summary>Inches per second.</summary>
    float Velocity { get; }

    bool PointerReleasedIgnoreUI { get; }

    Vector2 DeltaPosition { get; }

    float Threshold { get; }

    /// <summary>In pixels of the screen, for cameras of the world. Independent of the render quality.</summary>
    Vector3 PointerPosition { get; }

    /// <summary>In pixels of the screen, for the user interface.</summary>
    Vector3 RealPointerPosition { get; }

    /// <summary>All positions of the pressed pointer during this frame, in pixels of the screen.</summary>
    IReadOnlyList<Vector2> PointerPath { get; }

    /// <summary>From 0 to 1.</summary>
    Vector3 PointerViewportPosition { get; }

    /// <summary>Real time in seconds since the press.</summary>
    float HeldDownTime { get; set; }

    bool IsPointerOverUI();

    /// <summary>Whether this element is the front one under the pointer.</summary>
    bool IsPointerDirectlyOverSpecificObjectGUI(SceneObject obj);

    bool IsPointerOverSpecificObjectGUI(SceneObject obj);

    bool IsPointerOverSpecificObjectOrChildGUI(SceneObject obj);

    /// <summary>Whether this object is the nearest of its layer under the pointer.</summary>
    bool IsPointerDirectlyOverSpecificObjectMAP(ICurrentCamera cameraSource, SceneObject obj);

    bool IsPointerOverObjectMAP(ICurrentCamera cameraSource, SceneObject obj);
}
