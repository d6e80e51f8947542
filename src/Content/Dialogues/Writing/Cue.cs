using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>An animation, sound or effect that is played with a line. <see cref="Talks"/> contains the common ones.</summary>
/// <param name="Apply">Adds clips to the line's sequence.</param>
/// <param name="Seconds">The minimum duration of the line in seconds.</param>
public sealed record Cue(Action<LineSequenceBuilder> Apply, float Seconds = 0)
{
    internal float Start { get; private init; }

    internal bool IsListeners { get; private init; }

    /// <summary>Whether the line ends by itself, instead of waiting for the player.</summary>
    internal bool PassesBy { get; init; }

    public static Cue operator +(Cue a, Cue b) =>
        new(a.Apply + b.Apply, MathF.Max(a.Seconds, b.Seconds)) { PassesBy = a.PassesBy || b.PassesBy };

    public static Cue Of(SequenceClip clip) => new(line => line.Add(clip), clip.Length);

    /// <summary>Sets the start time within the line, in seconds.</summary>
    public Cue At(float seconds) => this with { Start = seconds };

    internal Cue ForListener() => this with { IsListeners = true };
}
