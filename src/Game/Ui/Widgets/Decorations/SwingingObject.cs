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
