namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// Turns all that sounds into one stream: sources into their groups, groups into the groups above, the last one into
/// blocks of 48 kHz stereo. A sound device pulls the blocks from its own thread; without one the sounds pass unheard, in
/// the same time.
/// </summary>
public sealed class Mixer
{
    /// <summary>Samples that are mixed at once, for each side.</summary>
    internal const int BlockSize = 480;

    private const string MasterName = "Master";

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];
    private readonly Dictionary<string, (Func<float> Get, Action<float> Set)> exposed = [];
    private readonly Dictionary<string, SnapshotPlan> snapshots = [];
    private readonly float[] left = new float[BlockSize];
    private readonly float[] right = new float[BlockSize];
    private List<MixerGroup> groups = [];
    private float transitionLength;
    private float transitionTime;

    public Mixer() => Configure(new MixerPlan([]));

    /// <summary>The group that everything ends in, and that sources without a group play into.</summary>
    public MixerGroup Master => groups[0];

    /// <summary>Parents before their children.</summary>
    public IReadOnlyList<MixerGroup> Groups => groups;

    /// <summary>Whether somebody pulls the blocks. Otherwise frames move the sounds on.</summary>
    public bool HasDevice { get; set; }

    /// <summary>Everything plays, nothing is heard.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Draws what makes sounds vary, apart from the chance of the game itself.</summary>
    public Chance Chance { get; set; } = new();

    public int SoundingCount
    {
        get
        {
            lock (gate)
                return voices.Count;
        }
    }

    /// <summary>Headphones or speakers came (true) or went. Raised on the game's thread.</summary>
    public event Action<bool>? DeviceChanged;

    public void TellDeviceChanged(bool isConnected) => DeviceChanged?.Invoke(isConnected);

    /// <summary>Replaces groups, numbers and snapshots. What sounds without a group goes on.</summary>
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
            made.Add(group.Path, new MixerGroup(group.Path, parent, group.Volume));
        }

        lock (gate)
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

    /// <summary>The group of this name or path; failing that, the first whose path holds the text.</summary>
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

    /// <summary>False when there is no number of this name.</summary>
    public bool Set(string number, float value)
    {
        if (!exposed.TryGetValue(number, out var found))
            return false;
        found.Set(value);
        return true;
    }

    /// <summary>Goes over to a snapshot. Numbers set by code stay as they are. False when there is none of this name.</summary>
    public bool TransitionTo(string snapshot, float seconds)
    {
        if (!snapshots.TryGetValue(snapshot, out var plan))
            return false;
        lock (gate)
        {
            var progress = Progress;
            foreach (var group in groups)
                group.Aim(Array.Find(plan.Levels, level => level.Group == group.Path), progress);
            (transitionTime, transitionLength) = (0f, seconds);
        }

        return true;
    }

    /// <summary>The next moment of sound: left and right in turn. Called by the device, or by a test that listens.</summary>
    public void Pull(Span<float> stereo)
    {
        lock (gate)
        {
            for (var done = 0; done < stereo.Length / 2; done += BlockSize)
            {
                var count = Math.Min(BlockSize, stereo.Length / 2 - done);
                MixBlock(count);
                var output = stereo.Slice(done * 2, count * 2);
                if (IsMuted)
                {
                    output.Clear();
                    continue;
                }

                for (var i = 0; i < count; i++)
                {
                    output[i * 2] = Limit(left[i]);
                    output[i * 2 + 1] = Limit(right[i]);
                }
            }
        }
    }

    /// <summary>Lets time pass where nobody listens.</summary>
    internal void Advance(float seconds)
    {
        if (HasDevice || seconds <= 0f)
            return;
        lock (gate)
        {
            transitionTime += seconds;
            foreach (var voice in voices)
            {
                if (!voice.IsPaused)
                    voice.Skip(seconds, PitchOf(voice));
            }

            voices.RemoveAll(static voice => voice.IsEnded);
        }
    }

    internal void Add(Voice voice)
    {
        lock (gate)
            voices.Add(voice);
    }

    internal void StopAll()
    {
        lock (gate)
        {
            foreach (var voice in voices)
                voice.IsStopping = true;
        }
    }

    private float Progress => transitionLength <= 0f ? 1f : Math.Clamp(transitionTime / transitionLength, 0f, 1f);

    /// <summary>A group of an earlier plan plays into the master.</summary>
    private MixerGroup GroupOf(Voice voice) =>
        voice.Group is { } group && groups.Contains(group) ? group : Master;

    private float PitchOf(Voice voice) => GroupOf(voice).WholePitch;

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
            voice.Mix(group.Left.AsSpan(0, count), group.Right.AsSpan(0, count), group.WholePitch);
            group.HasSound = true;
            anyEnded |= voice.IsEnded;
        }

        if (anyEnded)
            voices.RemoveAll(static voice => voice.IsEnded);
        left.AsSpan().Clear();
        right.AsSpan().Clear();
        for (var i = groups.Count - 1; i >= 0; i--)
        {
            var group = groups[i];
            if (group.Parent is not { } parent)
            {
                group.Finish(count, progress, left, right);
                continue;
            }

            parent.HasSound |= group.HasSound;
            group.Finish(count, progress, parent.Left, parent.Right);
        }
    }

    /// <summary>Bends what would be cut off: soft up to where it is full.</summary>
    private static float Limit(float sample)
    {
        const float knee = 0.8f;
        var loudness = MathF.Abs(sample);
        if (loudness <= knee)
            return sample;
        var over = (loudness - knee) / (1f - knee);
        return MathF.CopySign(knee + (1f - knee) * (over / (1f + over)), sample);
    }
}
