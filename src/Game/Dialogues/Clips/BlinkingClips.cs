using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>A track whose weight is the amount by which the eyes are closed.</summary>
public sealed class BlinkingTrack : AnimatorTrack
{
    public BlinkingTrack(params SequenceClip[] clips)
        : base("Blinking", clips) => Weight = 0;
}

/// <summary>Closes the eyes during the blend-in and opens them during the blend-out. The weights of overlapping clips are added.</summary>
public sealed class BlinkingClip : AnimatorClip
{
    private float added;

    protected override void OnUpdate(float time, float previousTime) => Add(GetClipWeight(time), time);

    protected override void OnExit() => Add(0, Length);

    protected override void OnReverse() => Add(0, 0);

    private void Add(float weight, float time)
    {
        if (AnimatorTrack is not { } track)
            return;
        var sum = track.Weight + weight - added;
        // Removes rounding errors, because the next sequence waits for a weight of 0.
        track.Weight = sum < 1e-4f ? 0 : sum;
        added = weight;
        track.Evaluate(this, AnimationTime(time));
    }
}

/// <summary>
/// Blinks at random intervals. Uses the frame time instead of the sequence's time, so that skipping a phrase does not interrupt a blink.
/// </summary>
public sealed class RandomBlinkingClip : AnimatorClip
{
    private BlinkState state;
    private float timeToBlink;
    private float progress;

    private enum BlinkState { PickInterval, WaitForBlink, EyesClosing, EyesOpening }

    /// <summary>The eyes close within 1 / BlinkSpeed seconds.</summary>
    public float BlinkSpeed { get; init; } = 10;

    /// <summary>Minimum and maximum number of seconds between two blinks.</summary>
    public Vector2 BlinkIntervals { get; init; } = new(1, 3);

    protected override void OnUpdate(float time, float previousTime)
    {
        var seconds = Host.Current.Clock.FrameTime;
        switch (state)
        {
            case BlinkState.PickInterval:
                // Uses a separate random generator, so that blinking does not affect the results of fights.
                timeToBlink = Host.Current.Sound.Chance.Range(BlinkIntervals.X, BlinkIntervals.Y);
                state = BlinkState.WaitForBlink;
                break;
            case BlinkState.WaitForBlink:
                timeToBlink -= seconds;
                state = timeToBlink > 0 ? state : BlinkState.EyesClosing;
                break;
            case BlinkState.EyesClosing:
                Apply(progress + seconds * BlinkSpeed);
                state = progress < 1 ? state : BlinkState.EyesOpening;
                break;
            default:
                Apply(progress - seconds * BlinkSpeed);
                state = progress > 0 ? state : BlinkState.PickInterval;
                break;
        }
    }

    protected override void OnExit()
    {
        state = BlinkState.PickInterval;
        Apply(0);
    }

    private void Apply(float closed)
    {
        progress = Math.Clamp(closed, 0, 1);
        AnimatorTrack?.Weight = progress;
        AnimatorTrack?.Evaluate(this, progress * Animation!.Length * Weight);
    }
}
