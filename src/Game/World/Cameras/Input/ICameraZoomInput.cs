using MorvaneWorld.Core;

namespace MorvaneWorld.World;

/// <summary>Something that zooms the map's camera.</summary>
public interface ICameraZoomInput
{
    float Sensitivity { get; }

    /// <summary>Beyond the zoom's threshold its steps count so many times: a wheel or a mouse has less way to give than two fingers.</summary>
    float OverdragBoost => 1;

    /// <summary>Seconds for which it counts as held after a step. The view springs back only then.</summary>
    float HoldTime => 0;

    bool CanBeZoomed();

    /// <summary>Positive zooms out.</summary>
    float ZoomValue();
}

/// <summary>The wheel, where nothing of the interface wants it.</summary>
public sealed class MouseWheelZoomInput(CameraModuleSettings settings) : ICameraZoomInput
{
    private const float SmallestTurn = 0.01f;

    private readonly List<RectTransform> hits = [];

    public float Sensitivity => 0.8f;

    /// <summary>Eight notches from the threshold to the end.</summary>
    public float OverdragBoost => 5;

    public float HoldTime => 0.7f;

    public bool CanBeZoomed()
    {
        var host = Host.Current;
        if (MathF.Abs(host.Input.Wheel) <= SmallestTurn)
            return false;
        // The wheel has no finger on the screen: what counts is where the mouse is.
        host.Ui.HitTest(host.Input.PointerPosition, hits);
        return hits.TrueForAll(hit => hit.Object.Layer == PointerController.UIIgnoreLayer);
    }

    public float ZoomValue() => -(Host.Current.Input.Wheel * settings.ScrollZoomMultiplayer);
}

/// <summary>Two fingers on a touch screen: together zooms out, apart zooms in.</summary>
public sealed class PinchZoomInput(CameraModuleSettings settings, IInputController pointer) : ICameraZoomInput
{
    public float Sensitivity => 1;

    /// <summary>One pinch over half the screen leads from the threshold to the end.</summary>
    public float OverdragBoost => 4;

    public bool CanBeZoomed() => Host.Current.Input.Touches.Count == 2 && !pointer.IsPointerOverUI();

    public float ZoomValue()
    {
        var (first, second) = (Host.Current.Input.Touches[0], Host.Current.Input.Touches[1]);
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        return (before - Vector2.Distance(first.Position, second.Position)) / Host.Current.Screen.Width * settings.PinchZoomMultiplayer;
    }
}

/// <summary>Two taps, the second one held: sliding up zooms out, sliding down zooms in.</summary>
public sealed class DoubleTapZoomInput(CameraModuleSettings settings, IInputController pointer)
    : SlideZoomInput(settings, pointer, byFinger: true)
{
    public override float Sensitivity => 0.5f;

    public override float OverdragBoost => 10;
}

/// <summary>The same with the mouse.</summary>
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
            (lastClick, lastHeight) = (now, pointer.PointerPosition.Y);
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
