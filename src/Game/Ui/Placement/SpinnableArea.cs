/*
 * Turns horizontal pointer movement over this object into a speed, and applies that speed to a
 * separate model in each frame until it has run down. The owner passes the model to
 * SetTransformToSpin first; without one, updates do nothing. A press only records where the drag
 * begins, later frames add speed in Follow, and Spin rotates and brakes. A release ends the drag
 * but keeps the speed, so the model coasts.
 */
namespace MorvaneWorld.Ui;

/// <summary>Rotates a model about its vertical axis by dragging, with inertia.</summary>
public class SpinnableArea : Component
{
    [Inject] private IInputController inputController = null!;
    private UiCanvas? parentCanvas;
    private Transform? transformToSpin;
    private Vector3 startRotation;
    private Action? spinStartAction;
    private Action? spinFinishAction;
    private float touchPosition;
    private bool touched;

    public float Sensitivity { get; init; } = 30f;

    /// <summary>Deceleration in degrees per second squared.</summary>
    public float Inertia { get; init; } = 100f;

    /// <summary>Maximum speed in degrees per second.</summary>
    public float MaxSpin { get; init; } = 500f;

    public bool IsActive => parentCanvas is { Enabled: true };

    /// <summary>Current speed in degrees per second.</summary>
    public float SpinValue { get; private set; }

    /// <summary>
    /// True from the first movement of a drag until a release, not while the model merely coasts.
    /// </summary>
    public bool IsSpinning { get; private set; }

    public void SetTransformToSpin(Transform model)
    {
        transformToSpin = model;
        // ResetRotation returns to this angle, so pass the model before anything turns it.
        startRotation = model.LocalEulerAngles;
    }

    /// <param name="onStart">Called in every frame in which the model is dragged.</param>
    public void SetActions(Action? onStart, Action? onFinish)
    {
        spinStartAction = onStart;
        spinFinishAction = onFinish;
    }

    public void ResetRotation()
    {
        SpinValue = 0f;
        if (transformToSpin is { Object.IsDestroyed: false } model)
            model.LocalEulerAngles = startRotation;
    }

    public void Toggle(bool isEnabled)
    {
        SpinValue = 0f;
        touched = false;
        Enabled = isEnabled;
    }

    protected override void OnStarted()
    {
        parentCanvas = Object.GetComponentInParents<UiCanvas>();
        if (parentCanvas is not null)
            return;
        Log.Warning($"{this} must have a canvas among its parents.");
        Enabled = false;
    }

    protected override void OnUpdate()
    {
        if (transformToSpin is not { Object.IsDestroyed: false } model || !IsActive)
            return;
        if (inputController.IsPointerDirectlyOverSpecificObjectGUI(Object))
        {
            if (inputController.PointerPressedIgnoreUI)
            {
                touched = true;
                touchPosition = inputController.RealPointerPosition.X;
                // There is no earlier position to compare with yet, so movement counts from the
                // next frame.
                return;
            }

            if (touched)
                Follow(inputController.RealPointerPosition.X);
        }

        if (SpinValue != 0f)
            Spin(model, Host.Current.Clock.FrameTime);
        if (inputController.PointerReleasedIgnoreUI)
        {
            IsSpinning = false;
            touched = false;
            spinFinishAction?.Invoke();
        }
    }

    private void Follow(float position)
    {
        // Measured since the last frame, not since the press. With a width ratio of 1 and a
        // sensitivity of 30, 10 to the right changes the speed by -300.
        var way = position - touchPosition;
        touchPosition = position;
        if (way == 0f)
            return;
        // The front of the model follows the pointer.
        SpinValue = Math.Clamp(SpinValue - way * ScreenMetrics.WidthRatio * Sensitivity, -MaxSpin, MaxSpin);
        IsSpinning = true;
        spinStartAction?.Invoke();
    }

    private void Spin(Transform model, float seconds)
    {
        model.Rotate(new Vector3(0f, SpinValue * seconds, 0f));
        // Drag in proportion to the speed, on top of Inertia: at 200 and 0.02 s the model turns by
        // 4, then the speed drops to 196 here and to 194 below.
        SpinValue -= SpinValue * seconds;
        var loss = Inertia * seconds;
        // Stops at zero when the loss exceeds what is left; subtracting it would reverse the spin.
        SpinValue = Math.Abs(SpinValue) <= loss ? 0f : SpinValue - loss * Math.Sign(SpinValue);
    }
}
