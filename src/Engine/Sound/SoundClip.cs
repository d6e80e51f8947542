using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Engine.Sound;

/// <summary>A finished sound at 48 kHz. A mono clip uses the same samples for both channels.</summary>
public sealed class SoundClip
{
    public const int Rate = 48_000;

    private static readonly Lock Gate = new();

    // Clips are synthesised one at a time, so that they leave the other cores to the starting game.
    private static Task lastMaking = Task.CompletedTask;

    private Func<Synthesis.Wave>? make;
    private Task making = Task.CompletedTask;

    public SoundClip(string name, float[] left, float[]? right = null)
    {
        if (right is not null && right.Length != left.Length)
            throw new ArgumentException($"\"{name}\" is {left.Length} samples long on the left and {right.Length} on the right.");
        Name = name;
        Count = left.Length;
        Samples = new ClipSamples(ClipSamples.Pack(left, right, Count), Count);
    }

    private SoundClip(string name, int count, Func<Synthesis.Wave> make)
    {
        Name = name;
        Count = count;
        this.make = make;
    }

    /// <summary>
    /// A clip that is synthesised on another thread when it is first used. Its length is known immediately; it is silent until then. A
    /// longer result is faded out at that length.
    /// </summary>
    public static SoundClip Later(string name, float seconds, Func<Synthesis.Wave> make) =>
        new(name, (int)MathF.Round(seconds * Rate), make);

    /// <summary>Variants of a sound, synthesised like <see cref="Later"/> from their numbers, which start at 1.</summary>
    public static SoundClip[] Variants(string name, int count, float seconds, Func<int, Synthesis.Wave> make) =>
        [.. Enumerable.Range(1, count).Select(number => Later($"{name} {number}", seconds, () => make(number)))];

    /// <summary>Whether any clip is being synthesised or queued.</summary>
    public static bool IsMakingAny => !Volatile.Read(ref lastMaking).IsCompleted;

    /// <summary>Caches synthesised clips on disk by name.</summary>
    public static FileCache? Cache { get; set; }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Count / Rate;

    /// <summary>Null until the clip is synthesised. Set on another thread while it may be playing already.</summary>
    internal ClipSamples? Samples { get; private set; }

    /// <summary>Number of samples per channel.</summary>
    internal int Count { get; }

    /// <summary>Queues the clip for synthesis. The task completes when its samples are available.</summary>
    public Task Prepare()
    {
        lock (Gate)
        {
            if (make is { } wanted)
            {
                make = null;
                making = lastMaking = Enqueue(new WeakReference<SoundClip>(this), wanted);
            }

            return making;
        }
    }

    /// <summary>Uses a weak reference, so that a clip that is no longer used is skipped and not kept alive by the queue.</summary>
    private static Task Enqueue(WeakReference<SoundClip> waiting, Func<Synthesis.Wave> recipe)
    {
        using var noContext = ExecutionContext.SuppressFlow();
        return lastMaking.ContinueWith(
            _ =>
            {
                if (waiting.TryGetTarget(out var clip))
                    clip.Make(recipe);
            },
            TaskScheduler.Default);
    }

    private void Make(Func<Synthesis.Wave> recipe)
    {
        try
        {
            Samples = ReadCached() ?? Synthesise(recipe());
        }
        catch (Exception exception)
        {
            // Callers rarely await the task, so the error would go unnoticed.
            Log.Exception(exception, $"making the sound \"{Name}\"");
            throw;
        }
    }

    /// <summary>Checks only the length, because reading any sample would load a part of the file.</summary>
    private ClipSamples? ReadCached() =>
        Cache?.Map<short>(Name)?.Memory is { } items && (items.Length == Count || items.Length == Count * 2)
            ? new ClipSamples(items, Count)
            : null;

    private ClipSamples Synthesise(Synthesis.Wave wave)
    {
        // A loop may be one sample longer because of rounding. Fading it would cause a gap at each repetition.
        if (wave.Length > Length + 0.001f)
            wave.Cut(Length, fade: MathF.Min(0.3f, Length / 5f));
        var items = wave.Pack(Count);
        Cache?.Write(Name, writer => writer.WriteItems(items));
        return ReadCached() ?? new ClipSamples(items, Count);
    }
}
