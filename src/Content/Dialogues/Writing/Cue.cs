using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>A piece of acting that goes with a line. <see cref="Talks"/> has the usual ones.</summary>
/// <param name="Apply">Adds clips to the line's sequence.</param>
/// <param name="Seconds">The line does not go on by itself before this has passed.</param>
public sealed record Cue(Action<Take> Apply, float Seconds = 0)
{
    internal float Start { get; private init; }

    internal bool IsListeners { get; private init; }

    public static Cue operator +(Cue a, Cue b) => new(a.Apply + b.Apply, MathF.Max(a.Seconds, b.Seconds));

    public static Cue Of(SequenceClip clip) => new(take => take.Add(clip), clip.Length);

    /// <summary>Begins this many seconds into the line.</summary>
    public Cue At(float seconds) => this with { Start = seconds };

    internal Cue ForListener() => this with { IsListeners = true };
}
