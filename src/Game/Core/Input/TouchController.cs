/*
 * Turns the host's live touch list into pointer state. Properties such as PointerPressed read that
 * list afresh, whereas Tick compares it with the values stored by its previous run to derive
 * movement, speed, held time and the Clicked event. Presses and releases count only with exactly
 * one touch, while the position follows the first of several. The interface tests share one hit
 * list, which each refills before reading.
 */
namespace MorvaneWorld.Core;

/// <summary>The primary pointer: the first touch, or the left mouse button.</summary>
public sealed class TouchController : IInputController, ITickable
{
    /// <summary>Interface elements on this layer do not block the pointer.</summary>
    public const int UIIgnoreLayer = 31;

    private const float MapReach = 30_000f;

    private readonly List<RectTransform> hits = [];
    private double pressedTime;
    private double lastTime;
    /// <summary>
    /// Null after a frame without a touch, so the next touch starts with no movement.
    /// </summary>
    private Vector2? lastPosition;
    private Vector2 deltaPosition;
    private float lastVelocity;

    /// <summary>Whether the press has begun there.</summary>
    private bool isBesideInterface;

    public event Action? Clicked;

    public bool PointerPressed => PointerPressedIgnoreUI && !IsPointerOverUI();

    public bool PointerPressedIgnoreUI => OneTouch is { Phase: TouchPhase.Began };

    public bool PointerReleased => OneTouch is not null && (PointerReleasedIgnoreUI || IsPointerOverUI());

    public bool PointerReleasedIgnoreUI => OneTouch is { Phase: TouchPhase.Ended or TouchPhase.Canceled };

    public bool PointerCanceled => OneTouch is { Phase: TouchPhase.Canceled };

    public bool PointerHeldDown =>
        Touches.Any(touch => touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled)) && !IsPointerOverUI();

    public bool PointerHeldDownIgnoreUI => Touches.Count > 0;

    public float Velocity => Touches.Count > 0 ? lastVelocity : 0f;

    public Vector2 DeltaPosition => Touches.Count > 0 ? deltaPosition : Vector2.Zero;

    public float Threshold => -65f;

    public Vector3 PointerPosition => RealPointerPosition;

    public Vector3 RealPointerPosition => new(Position ?? Vector2.Zero, 0f);

    public IReadOnlyList<Vector2> PointerPath => Host.Current.Input.TouchPath;

    /// <summary>
    /// Dividing z by 1 keeps it 0. A touch at (540, 960) on a screen of 1080 by 1920 gives (0.5,
    /// 0.5, 0).
    /// </summary>
    public Vector3 PointerViewportPosition => RealPointerPosition / new Vector3(Host.Current.Screen.Size, 1f);

    public float HeldDownTime { get; set; }

    private static IReadOnlyList<Touch> Touches => Host.Current.Input.Touches;

    private static Touch? OneTouch => Touches.Count == 1 ? Touches[0] : null;

    private static Vector2? Position => Touches.Count > 0 ? Touches[0].Position : null;

    public void Tick()
    {
        var now = Host.Current.Clock.RealTime;
        var position = Position;
        // There is no movement in the first frame of a touch.
        deltaPosition = position is { } here && lastPosition is { } there ? here - there : Vector2.Zero;
        var seconds = (float)(now - lastTime);
        // Pixels per second divided by pixels per inch: 32 pixels in 0.016 s at 400 dots per inch
        // give 2000 / 400 = 5. The test avoids a division by zero when no time has passed.
        lastVelocity = seconds > 0 ? deltaPosition.Length() / seconds / Host.Current.Screen.DotsPerInch : 0f;
        lastTime = now;
        lastPosition = position;

        if (PointerPressed)
        {
            HeldDownTime = 0f;
            pressedTime = now;
            // Set only by a press that begins off the interface, so one that starts on an element
            // and slides off raises no click.
            isBesideInterface = true;
        }

        // False once the only touch has ended, so at release HeldDownTime still has the value of
        // the last held frame for handlers of Clicked.
        if (PointerHeldDown)
            HeldDownTime = (float)(now - pressedTime);
        if (!PointerReleasedIgnoreUI)
            return;
        if (isBesideInterface && !PointerCanceled && !Host.Current.Ui.Pointer.IsStroke)
            Clicked?.Invoke();
        isBesideInterface = false;
    }

    public bool IsPointerOverUI()
    {
        FindHits();
        foreach (var hit in hits)
        {
            if (hit.Object.Layer != UIIgnoreLayer)
                return true;
        }

        return false;
    }

    public bool IsPointerDirectlyOverSpecificObjectGUI(SceneObject obj)
    {
        FindHits();
        return hits.Count > 0 && hits[0].Object == obj;
    }

    public bool IsPointerOverSpecificObjectGUI(SceneObject obj)
    {
        FindHits();
        return hits.Exists(hit => hit.Object == obj);
    }

    public bool IsPointerOverSpecificObjectOrChildGUI(SceneObject obj)
    {
        FindHits();
        return hits.Count > 0 && (hits[0].Object == obj || hits[0].Object.CheckParentRecursive(obj));
    }

    /// <summary>
    /// The mask holds just the object's own layer, for example 1u &lt;&lt; 8 = 256, so objects of
    /// other layers do not cover it. Without a hit the left side is null.
    /// </summary>
    public bool IsPointerDirectlyOverSpecificObjectMAP(ICurrentCamera cameraSource, SceneObject obj) =>
        Host.Current.Physics.Raycast(RayThrough(cameraSource), MapReach, 1u << obj.Layer)?.Object == obj;

    public bool IsPointerOverObjectMAP(ICurrentCamera cameraSource, SceneObject obj) =>
        Host.Current.Physics.RaycastAll(RayThrough(cameraSource), MapReach, 1u << obj.Layer).Exists(hit => hit.Object == obj);

    private static Ray RayThrough(ICurrentCamera cameraSource) =>
        cameraSource.CurrentCamera.ScreenToRay(Position ?? Vector2.Zero);

    private void FindHits() => Host.Current.Ui.HitTest(Position ?? Vector2.Zero, hits);
}
