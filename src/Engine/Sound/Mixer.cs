namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// Mixes all playing sounds into 48 kHz stereo: sources into groups, groups into their parents. An audio device pulls the result from its
/// own thread. Without a device, playback positions advance with the frames.
/// </summary>
public sealed class Mixer
{
    /// <summary>Number of samples per channel by which the output is delayed.</summary>
    public const int Latency = Limiter.Delay;

    /// <summary>Number of samples per channel that are mixed at once.</summary>
    internal const int BlockSize = 480;

    private const string MasterName = "Master";

    private readonly List<Voice> voices = [];
    private readonly Dictionary<string, (Func<float> Get, Action<float> Set)> exposed = [];
    private readonly Dictionary<string, SnapshotPlan> snapshots = [];
    private readonly float[] left = new float[BlockSize];
    private readonly float[] right = new float[BlockSize];
    private readonly RoomBus rooms = new();
    private readonly Limiter limiter = new();
    private List<MixerGroup> groups = [];
    private float transitionLength;
    private float transitionTime;

    public Mixer() => Configure(new MixerPlan([]));

    /// <summary>The root group. Sources without a group play into it.</summary>
    public MixerGroup Master => groups[0];

    /// <summary>Parents before their children.</summary>
    public IReadOnlyList<MixerGroup> Groups => groups;

    /// <summary>Whether an audio device pulls the output. Otherwise the frames advance playback.</summary>
    public bool HasDevice { get; set; }

    /// <summary>Outputs silence while playback continues.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Random numbers for variations of sounds, separate from those of the game.</summary>
    public Chance Chance { get; set; } = new();

    /// <summary>The echoes of the current place, or null for none.</summary>
    public RoomPlan? Room
    {
        get
        {
            lock (Gate)
                return rooms.Plan;
        }

        set
        {
            lock (Gate)
            {
                if (value != rooms.Plan)
                    rooms.Plan = value;
            }
        }
    }

    public int SoundingCount
    {
        get
        {
            lock (Gate)
                return voices.Count;
        }
    }

    /// <summary>Headphones or speakers were connected (true) or disconnected. Raised on the game's thread.</summary>
    public event Action<bool>? DeviceChanged;

    public void NotifyDeviceChange(bool isConnected) => DeviceChanged?.Invoke(isConnected);

    /// <summary>The screen is black before another scene appears. A short interruption of the sound is hardly noticed then.</summary>
    public event Action? SceneChanging;

    public void NotifySceneChange() => SceneChanging?.Invoke();

    /// <summary>Replaces groups, parameters and snapshots. Sounds that are playing continue.</summary>
    public void Configure(MixerPlan plan)
    {
        var master = new MixerGroup(MasterName, null, 0f);
        var made = new Dictionary<string, MixerGroup> { [MasterName] = master };
        foreach (var group in plan.Groups)
        {
            if (group.Path == MasterName)
            {
                master.Volume = group.Volume;
                continue;
            }

            var slash = group.Path.LastIndexOf('/');
            var parent = slash < 0 ? master : made[group.Path[..slash]];
            made.Add(group.Path, new MixerGroup(group.Path, parent, group.Volume, group.HasRoom));
        }

        lock (Gate)
        {
            groups = [.. made.Values];
            exposed.Clear();
            foreach (var group in groups)
                exposed[group.Path + "/Volume"] = (() => group.Volume, value => group.Volume = value);
            foreach (var pitch in plan.Pitches ?? [])
            {
                var group = made[pitch.Group];
                exposed[pitch.Name] = (() => group.Pitch, value => group.Pitch = value);
            }

            snapshots.Clear();
            foreach (var snapshot in plan.Snapshots ?? [])
                snapshots[snapshot.Name] = snapshot;
            transitionLength = transitionTime = 0f;
        }
    }

    /// <summary>The group with this name or path, else the first whose path contains the text.</summary>
    public MixerGroup? FindGroup(string text) =>
        text.Length == 0
            ? null
            : groups.Find(group => group.Path == text || group.Name == text)
            ?? groups.Find(group => group.Path.Contains(text, StringComparison.Ordinal));

    public bool TryGet(string number, out float value)
    {
        var isKnown = exposed.TryGetValue(number, out var found);
        value = isKnown ? found.Get() : 0f;
        return isKnown;
    }

    /// <summary>Returns false if there is no parameter with this name.</summary>
    public bool Set(string number, float value)
    {
        if (!exposed.TryGetValue(number, out var found))
            return false;
        found.Set(value);
        return true;
    }

    /// <summary>
    /// Blends to a snapshot. Parameters set by code are not affected. Returns false if there is no snapshot with this name.
    /// </summary>
    public bool TransitionTo(string snapshot, float seconds)
    {
        if (!snapshots.TryGetValue(snapshot, out var plan))
            return false;
        lock (Gate)
        {
            var progress = Progress;
            foreach (var group in groups)
                group.Aim(Array.Find(plan.Levels, level => level.Group == group.Path), progress);
            transitionTime = 0f;
            transitionLength = seconds;
        }

        return true;
    }

    /// <summary>Mixes the next samples, interleaved left and right. Called by the audio device or by a test.</summary>
    public void Pull(Span<float> stereo)
    {
        lock (Gate)
        {
            for (var done = 0; done < stereo.Length / 2; done += BlockSize)
            {
                var count = Math.Min(BlockSize, stereo.Length / 2 - done);
                MixBlock(count);
                limiter.Apply(left.AsSpan(0, count), right.AsSpan(0, count));
                var output = stereo.Slice(done * 2, count * 2);
                if (IsMuted)
                {
                    output.Clear();
                    continue;
                }

                for (var i = 0; i < count; i++)
                {
                    output[i * 2] = left[i];
                    output[i * 2 + 1] = right[i];
                }
            }
        }
    }

    /// <summary>Advances playback without mixing if there is no audio device.</summary>
    internal void Advance(float seconds)
    {
        if (HasDevice || seconds <= 0f)
            return;
        lock (Gate)
        {
            transitionTime += seconds;
            foreach (var voice in voices)
            {
                if (!voice.IsPaused || voice.IsStopping)
                    voice.Skip(seconds, PitchOf(voice));
            }

            voices.RemoveAll(static voice => voice.IsEnded);
        }
    }

    internal void Add(Voice voice)
    {
        lock (Gate)
            voices.Add(voice);
    }

    /// <summary>Returns the latest voice that plays this clip. Must be called under the <see cref="Gate"/>.</summary>
    internal Voice? Find(SoundClip clip) => voices.FindLast(voice => voice.Clip == clip && voice is { IsEnded: false, IsStopping: false });

    internal void StopAll()
    {
        lock (Gate)
        {
            foreach (var voice in voices)
                voice.Stop();
        }
    }

    /// <summary>Held while samples are mixed. Changes of several voices under this lock take effect at the same sample.</summary>
    internal Lock Gate { get; } = new();

    private float Progress => transitionLength <= 0f ? 1f : Math.Clamp(transitionTime / transitionLength, 0f, 1f);

    /// <summary>Sounds of groups that no longer exist play into the master group.</summary>
    private MixerGroup GroupOf(Voice voice) =>
        voice.Group is { } group && groups.Contains(group) ? group : Master;

    private float PitchOf(Voice voice) => GroupOf(voice).TotalPitch;

    private void MixBlock(int count)
    {
        transitionTime += (float)count / SoundClip.Rate;
        var progress = Progress;
        var anyEnded = false;
        foreach (var voice in voices)
        {
            if (voice.IsPaused && !voice.IsStopping)
                continue;
            var group = GroupOf(voice);
            voice.Mix(group.Left.AsSpan(0, count), group.Right.AsSpan(0, count), group.TotalPitch);
            group.HasSound = true;
            anyEnded |= voice.IsEnded;
        }

        if (anyEnded)
            voices.RemoveAll(static voice => voice.IsEnded);
        left.AsSpan().Clear();
        right.AsSpan().Clear();
        for (var i = groups.Count - 1; i > 0; i--)
        {
            var group = groups[i];
            var parent = group.Parent!;
            parent.HasSound |= group.HasSound;
            group.Finish(count, progress, parent.Left, parent.Right, group.HasRoom ? rooms : null);
        }

        rooms.Finish(count, Master);
        Master.Finish(count, progress, left, right);
    }
}
