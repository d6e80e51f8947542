namespace MorvaneWorld.World;

/// <summary>An input that zooms the map's camera.</summary>
public interface ICameraZoomInput
{
    float Sensitivity { get; }

    /// <summary>Multiplies zoom steps beyond the threshold, because a wheel or mouse has a smaller range than a pinch.</summary>
    float OverdragBoost => 1;

    /// <summary>Seconds for which the zoom counts as held after a step. The view returns only afterwards.</summary>
    float HoldTime => 0;

    /// <summary>Whether a movement begins with this step. A swipe passes the threshold only if it begins there.</summary>
    bool IsNewMovement => true;

    bool CanBeZoomed();

    /// <summary>Positive values zoom out.</summary>
    float ZoomValue();
}

/// <summary>Zooms with the mouse wheel, unless a UI element under the pointer uses it.</summary>
public sealed class MouseWheelZoomInput(CameraModuleSettings settings) : ICameraZoomInput
{
    private readonly List<RectTransform> hits = [];

    public float Sensitivity => 0.8f;

    /// <summary>Eight wheel steps from the threshold to the maximum.</summary>
    public float OverdragBoost => 5;

    public float HoldTime => 0.7f;

    public bool IsNewMovement => Host.Current.Input.WheelSteps != 0;

    public bool CanBeZoomed()
    {
        var host = Host.Current;
        if (host.Input.Wheel == 0)
            return false;
        // The wheel has no touch position, so the mouse position is checked.
        host.Ui.HitTest(host.Input.PointerPosition, hits);
        return hits.TrueForAll(hit => hit.Object.Layer == TouchController.UIIgnoreLayer);
    }

    public float ZoomValue() => -(Host.Current.Input.Wheel * settings.ScrollZoomMultiplayer);
}

/// <summary>Zooms with two fingers on a touch screen: pinching zooms out, spreading zooms in.</summary>
public sealed class PinchZoomInput(CameraModuleSettings settings, IInputController pointer) : ICameraZoomInput
{
    public float Sensitivity => 1;

    /// <summary>A pinch over half the screen zooms from the threshold to the maximum.</summary>
    public float OverdragBoost => 4;

    public bool CanBeZoomed() => Host.Current.Input.Touches.Count == 2 && !pointer.IsPointerOverUI();

    public float ZoomValue()
    {
        var first = Host.Current.Input.Touches[0];
        var second = Host.Current.Input.Touches[1];
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        return (before - Vector2.Distance(first.Position, second.Position)) / Host.Current.Screen.Width * settings.PinchZoomMultiplayer;
    }
}

/// <summary>Zooms by a double tap with the second tap held: sliding up zooms out, sliding down zooms in.</summary>
public sealed class DoubleTapZoomInput(CameraModuleSettings settings, IInputController pointer)
    : SlideZoomInput(settings, pointer, byFinger: true)
{
    public override float Sensitivity => 0.5f;

    public override float OverdragBoost => 10;
}

/// <summary>The same gesture with the mouse.</summary>
public sealed class DoubleClickZoomInput(CameraModuleSettings settings, IInputController pointer)
    : SlideZoomInput(settings, pointer, byFinger: false)
{
    public override float Sensitivity => 0.275f;

    public override float OverdragBoost => 16;
}

public abstract class SlideZoomInput(CameraModuleSettings settings, IInputController pointer, bool byFinger) : ICameraZoomInput
{
    private const double DOUBLE_TAP_TIME = 0.4;

    private double lastClick = double.NegativeInfinity;
    private float lastHeight;
    private bool isDouble;

    public abstract float Sensitivity { get; }

    public abstract float OverdragBoost { get; }

    public bool CanBeZoomed()
    {
        if (Host.Current.Input.Touches is not [var touch] || touch.IsFinger != byFinger)
            return isDouble = false;
        if (pointer.PointerPressedIgnoreUI)
        {
            isDouble = false;
            if (pointer.IsPointerOverUI())
                return false;
            var now = Host.Current.Clock.ScreenTime;
            isDouble = now - lastClick <= DOUBLE_TAP_TIME;
            lastClick = now;
            lastHeight = pointer.PointerPosition.Y;
        }
        else if (pointer.PointerReleasedIgnoreUI)
        {
            isDouble = false;
        }

        return isDouble;
    }

    public float ZoomValue()
    {
        var height = pointer.PointerPosition.Y;
        var moved = height - lastHeight;
        lastHeight = height;
        return moved / Host.Current.Screen.Height * settings.SlideZoomSpeedMultiplier;
    }
}
