using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Engine.Sound;

/// <summary>A finished sound at 48 kHz. A mono clip uses the same samples for both channels.</summary>
public sealed class SoundClip
{
    public const int Rate = 48_000;

    /// <summary>
    /// The value of one step of a stored sample. 16-bit samples take half the memory of floats and still leave headroom up to twice the
    /// full level.
    /// </summary>
    internal const float SampleStep = 1f / 16384;

    private static readonly Lock Gate = new();

    // Clips are synthesised one at a time, so that they leave the other cores to the starting game.
    private static Task lastMaking = Task.CompletedTask;

    private readonly int count;
    private Func<Synthesis.Wave>? make;
    private Task making = Task.CompletedTask;

    public SoundClip(string name, float[] left, float[]? right = null)
    {
        if (right is not null && right.Length != left.Length)
            throw new ArgumentException($"\"{name}\" is {left.Length} samples long on the left and {right.Length} on the right.");
        Name = name;
        Left = Pack(left);
        Right = right is null ? Left : Pack(right);
        count = left.Length;
    }

    private SoundClip(string name, int count, Func<Synthesis.Wave> make)
    {
        Name = name;
        this.count = count;
        this.make = make;
    }

    /// <summary>
    /// A clip that is synthesised on another thread when it is first used. Its length is known immediately; it is silent until then. A
    /// longer result is faded out at that length.
    /// </summary>
    public static SoundClip Later(string name, float seconds, Func<Synthesis.Wave> make) =>
        new(name, (int)MathF.Round(seconds * Rate), make);

    /// <summary>Whether any clip is being synthesised or queued.</summary>
    public static bool IsMakingAny => !Volatile.Read(ref lastMaking).IsCompleted;

    /// <summary>Caches synthesised clips on disk by name.</summary>
    public static FileCache? Cache { get; set; }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)count / Rate;

    /// <summary>Empty until <see cref="Prepare"/> is called.</summary>
    internal short[] Left { get; private set; } = [];

    internal short[] Right { get; private set; } = [];

    /// <summary>Queues the clip for synthesis. The task completes when its samples are available.</summary>
    public Task Prepare()
    {
        lock (Gate)
        {
            if (make is { } wanted)
            {
                make = null;
                (Left, Right) = (new short[count], new short[count]);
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

    private static short[] Pack(float[] samples)
    {
        var packed = new short[samples.Length];
        for (var i = 0; i < samples.Length; i++)
            packed[i] = (short)Math.Clamp(MathF.Round(samples[i] / SampleStep), short.MinValue, short.MaxValue);
        return packed;
    }

    private void Make(Func<Synthesis.Wave> recipe)
    {
        try
        {
            if (Cache?.Read(Name, Read) is not null)
                return;
            Fill(recipe());
            Cache?.Write(Name, Write);
        }
        catch (Exception exception)
        {
            // Callers rarely await the task, so the error would go unnoticed.
            Log.Exception(exception, $"making the sound \"{Name}\"");
            throw;
        }
    }

    private void Fill(Synthesis.Wave wave)
    {
        // A loop may be one sample longer because of rounding. Fading it would cause a gap at each repetition.
        if (wave.Length > Length + 0.001f)
            wave.Cut(Length, fade: MathF.Min(0.3f, Length / 5f));
        var made = wave.Clip(Name);
        var fitting = Math.Min(count, made.Left.Length);
        Array.Copy(made.Left, Left, fitting);
        if (made.Left == made.Right)
            Right = Left;
        else
            Array.Copy(made.Right, Right, fitting);
    }

    private void Write(BinaryWriter writer)
    {
        writer.Write(count);
        writer.Write(Left != Right);
        writer.WriteItems(Left);
        if (Left != Right)
            writer.WriteItems(Right);
    }

    /// <summary>Fills the existing arrays, which may be playing already.</summary>
    private SoundClip? Read(BinaryReader reader)
    {
        if (reader.ReadInt32() != count)
            return null;
        var hasSides = reader.ReadBoolean();
        reader.ReadItems(Left);
        if (hasSides)
            reader.ReadItems(Right);
        else
            Right = Left;
        return this;
    }
}
