namespace MorvaneWorld.Ui;

/// <summary>Repeats its action while it is held, and does so more often the longer that lasts. All counts are in frames.</summary>
public class HoldButton : Button
{
    private const int DelayAfterPress = 5;
    private int firstTickDelay;
    private int incrementLevel = 1;
    private int incrementTick;
    private int tick;

    /// <summary>Between two repeats.</summary>
    public int Frequency { get; init; } = 5;

    /// <summary>Whether more happens at once while it is held on.</summary>
    public bool Increment { get; init; } = true;

    /// <summary>Of holding, for one more each time.</summary>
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
            (tick, firstTickDelay, IsHeldDown) = (0, DelayAfterPress, true);
        }

        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        IsHeldDown = false;
        base.OnPointerUp(pointer);
    }

    public void ResetIncrement() => (incrementLevel, incrementTick) = (1, 0);

    protected override void OnUpdate()
    {
        if (!IsHeldDown || OnHold is null)
            return;
        // A button that goes out of use under the finger stops at once.
        if (!IsInteractable)
        {
            IsHeldDown = false;
            return;
        }

        tick++;
        if (Increment && ++incrementTick >= IncrementFrequency)
        {
            incrementLevel = Math.Clamp(incrementLevel + 1, 1, MaxIncrement);
            incrementTick = 0;
        }

        if (tick < Frequency + firstTickDelay)
            return;
        for (var i = 0; i < incrementLevel; i++)
            OnHold?.Invoke();
        (firstTickDelay, tick) = (0, 0);
    }
}
