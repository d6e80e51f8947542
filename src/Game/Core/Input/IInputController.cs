namespace MorvaneWorld.Core;

/// <summary>
/// The one pointer of the game. Plain members see a press only when it does not lie on the interface; those that end
/// in <c>IgnoreUI</c> see every press. Positions are counted from the lower left corner.
/// </summary>
public interface IInputController
{
    event Action? OnPointerDown;

    event Action? OnPointerUp;

    bool PointerPressed { get; }

    bool PointerPressedIgnoreUI { get; }

    /// <summary>Also true while the finger rests on the interface.</summary>
    bool PointerReleased { get; }

    bool PointerHeldDown { get; }

    bool PointerHeldDownIgnoreUI { get; }

    /// <summary>Inches a second.</summary>
    float Velocity { get; }

    bool PointerReleasedIgnoreUI { get; }

    Vector2 DeltaPosition { get; }

    float Threshold { get; }

    /// <summary>For the world's cameras, in pixels of the screen: they count in these at every quality.</summary>
    Vector3 PointerPosition { get; }

    /// <summary>For the interface, in pixels of the screen.</summary>
    Vector3 RealPointerPosition { get; }

    /// <summary>Every position that the pointer passed in this frame while it was down, in pixels of the screen.</summary>
    IReadOnlyList<Vector2> PointerPath { get; }

    /// <summary>From 0 to 1.</summary>
    Vector3 PointerViewportPosition { get; }

    /// <summary>Real seconds since the press.</summary>
    float HeldDownTime { get; set; }

    bool IsPointerOverUI();

    /// <summary>Whether the frontmost element under the pointer is this one.</summary>
    bool IsPointerDirectlyOverSpecificObjectGUI(SceneObject obj);

    bool IsPointerOverSpecificObjectGUI(SceneObject obj);

    bool IsPointerOverSpecificObjectOrChildGUI(SceneObject obj);

    /// <summary>Whether this thing of the world is the nearest of its layer under the pointer.</summary>
    bool IsPointerDirectlyOverSpecificObjectMAP(ICurrentCamera cameraSource, SceneObject obj);

    bool IsPointerOverObjectMAP(ICurrentCamera cameraSource, SceneObject obj);
}
