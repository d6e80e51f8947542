namespace MorvaneWorld.Ui;

/// <summary>Repeats its action while it is pressed, with increasing amounts. All times are in sixtieths of a second.</summary>
public class HoldButton : Button
{
    /// <summary>Together with the time until the first repetition half a second: a slow click must not repeat.</summary>
    private const int DelayAfterPress = 25;

    private StepCounter steps;
    private int firstTickDelay;
    private int incrementLevel = 1;
    private int incrementTick;
    private int tick;

    /// <summary>Time between two repetitions.</summary>
    public int Frequency { get; init; } = 5;

    /// <summary>Whether the amount increases while the button is pressed.</summary>
    public bool Increment { get; init; } = true;

    /// <summary>Time after which the amount increases by one.</summary>
    public int IncrementFrequency { get; init; } = 20;

    public int MaxIncrement { get; init; } = 5;

    public bool IsHeldDown { get; private set; }

    public event Action? OnHold;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (IsInteractable)
        {
            ResetIncrement();
            OnHold?.Invoke();
            tick = 0;
            firstTickDelay = DelayAfterPress;
            IsHeldDown = true;
        }

        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        IsHeldDown = false;
        base.OnPointerUp(pointer);
    }

    public override void OnSubmit()
    {
        if (IsInteractable)
            OnHold?.Invoke();
        base.OnSubmit();
    }

    public void ResetIncrement()
    {
        incrementLevel = 1;
        incrementTick = 0;
    }

    protected override void OnDisabled()
    {
        IsHeldDown = false;
        base.OnDisabled();
    }

    protected override void OnUpdate()
    {
        if (!IsHeldDown || OnHold is null)
            return;
        // Stop immediately if the button is disabled while pressed.
        if (!IsInteractable)
        {
            IsHeldDown = false;
            return;
        }

        for (var left = steps.Next(); left > 0; left--)
            Step();
    }

    private void Step()
    {
        if (firstTickDelay > 0)
        {
            firstTickDelay--;
            return;
        }

        tick++;
        if (Increment && ++incrementTick >= IncrementFrequency)
        {
            incrementLevel = Math.Clamp(incrementLevel + 1, 1, MaxIncrement);
            incrementTick = 0;
        }

        if (tick < Frequency)
            return;
        for (var i = 0; i < incrementLevel; i++)
            OnHold?.Invoke();
        tick = 0;
    }
}
