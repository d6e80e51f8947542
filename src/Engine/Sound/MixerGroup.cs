namespace MorvaneWorld.Engine.Sound;

/// <summary>A group of sounds with a common volume, pitch and filter.</summary>
public sealed class MixerGroup
{
    /// <summary>A cutoff in hertz at which the low-pass filter has no effect.</summary>
    public const float Open = 20_000f;

    private LowPass filter;
    private float factor = 1f;
    private float levelFrom;
    private float levelTo;
    private float lowPassFrom = Open;
    private float lowPassTo = Open;

    internal MixerGroup(string path, MixerGroup? parent, float volume, bool hasRoom = false)
    {
        Path = path;
        Parent = parent;
        Volume = volume;
        HasRoom = hasRoom;
        factor = Decibels.ToFactor(volume);
    }

    /// <summary>Relative to "Master", whose own path is "Master".</summary>
    public string Path { get; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public MixerGroup? Parent { get; }

    /// <summary>Decibels.</summary>
    public float Volume { get; set; }

    public float Pitch { get; set; } = 1f;

    /// <summary>Whether <see cref="Mixer.Room"/> adds echoes to its sounds.</summary>
    public bool HasRoom { get; }

    /// <summary>The playback speed of this group's sounds, including the pitch of all parent groups.</summary>
    internal float TotalPitch => Parent is null ? Pitch : Pitch * Parent.TotalPitch;

    internal float[] Left { get; } = new float[Mixer.BlockSize];

    internal float[] Right { get; } = new float[Mixer.BlockSize];

    /// <summary>Whether anything was mixed into this group in the current block.</summary>
    internal bool HasSound { get; set; }

    public override string ToString() => Path;

    internal void Aim(SnapshotLevel? at, float progress)
    {
        levelFrom = float.Lerp(levelFrom, levelTo, progress);
        lowPassFrom = Between(progress);
        levelTo = at?.Level ?? 0f;
        lowPassTo = at?.LowPass ?? Open;
    }

    /// <summary>Applies filter and volume to the block, and mixes it into the parent group.</summary>
    /// <param name="progress">Progress of the blend to the current snapshot, from 0 to 1.</param>
    /// <param name="rooms">Also receives the block, to add echoes.</param>
    internal void Finish(int count, float progress, Span<float> left, Span<float> right, RoomBus? rooms = null)
    {
        var target = Decibels.ToFactor(Volume) * Decibels.ToFactor(float.Lerp(levelFrom, levelTo, progress));
        var step = (target - factor) / count;
        var from = factor;
        factor = target;
        if (!HasSound)
        {
            filter.Reset();
            return;
        }

        HasSound = false;
        var ownLeft = Left.AsSpan(0, count);
        var ownRight = Right.AsSpan(0, count);
        var cutoff = Between(progress);
        if (cutoff < Open)
            filter.Apply(ownLeft, ownRight, cutoff);
        else
            filter.Reset();
        for (var i = 0; i < count; i++)
        {
            from += step;
            ownLeft[i] *= from;
            ownRight[i] *= from;
            left[i] += ownLeft[i];
            right[i] += ownRight[i];
        }

        rooms?.Add(ownLeft, ownRight);
        ownLeft.Clear();
        ownRight.Clear();
    }

    /// <summary>Interpolates the cutoff geometrically, because pitch is perceived logarithmically.</summary>
    private float Between(float progress) => lowPassFrom * MathF.Pow(lowPassTo / lowPassFrom, progress);
}
