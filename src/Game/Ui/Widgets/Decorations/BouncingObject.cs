using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>Changes a value back and forth between two limits, at a constant speed.</summary>
public abstract class SwingingObject : Component
{
    private Routine? swinging;

    /// <summary>Change in a sixtieth of a second.</summary>
    public float ApproachSpeed { get; init; } = 0.02f;

    /// <summary>Whether it moves whenever it is visible. Otherwise it must be started.</summary>
    public bool StartsWhenEnabled { get; init; }

    protected float Current { get; private set; } = 1f;

    protected abstract (float First, float Second) Ends { get; }

    protected abstract void Show(float value);

    protected override void OnEnabled()
    {
        if (StartsWhenEnabled)
            Start();
    }

    protected void Start()
    {
        Stop();
        swinging = StartRoutine(Swing());
    }

    protected void Stop()
    {
        swinging?.Stop();
        swinging = null;
    }

    private IEnumerator Swing()
    {
        var goesToFirst = true;
        while (true)
        {
            var end = goesToFirst ? Ends.First : Ends.Second;
            var step = ApproachSpeed * StepCounter.FrameLength;
            Current = Math.Abs(end - Current) <= step ? end : Current + Math.Sign(end - Current) * step;
            if (Current == end)
                goesToFirst = !goesToFirst;
            Show(Current);
            yield return Wait.EndOfFrame;
        }
    }
}

/// <summary>An element that bounces horizontally.</summary>
public sealed class BouncingObject : SwingingObject
{
    public required RectTransform Target { get; init; }

    public float BouncedPosition { get; init; } = 50f;

    public float RestPosition { get; init; }

    protected override (float First, float Second) Ends => (BouncedPosition, RestPosition);

    public void StartBouncing() => Start();

    public void StopBouncing() => Stop();

    protected override void Show(float value) => Target.AnchoredPosition = new Vector2(value, 0);
}

/// <summary>An element that pulsates.</summary>
public sealed class PulsingObject : SwingingObject
{
    public float GrowthBound { get; init; } = 1.1f;

    public float ShrinkBound { get; init; } = 0.9f;

    protected override (float First, float Second) Ends => (GrowthBound, ShrinkBound);

    public void StartPulsing() => Start();

    public void StopPulsing() => Stop();

    protected override void Show(float value) => Transform.LocalScale = new Vector3(value);
}
