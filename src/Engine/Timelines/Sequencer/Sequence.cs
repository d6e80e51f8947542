namespace MorvaneWorld.Engine.Timelines;

public enum SequenceUpdateMode
{
    /// <summary>Advances with the game's time.</summary>
    Normal = 0,

    /// <summary><see cref="Sequence.CurrentTime"/> is set by other code.</summary>
    Manual = 3,
}

/// <summary>
/// Plays groups of tracks of clips, once a frame after the animators. Unlike with a <see cref="TimelineDirector"/>, a jump in time enters
/// and leaves every clip in between, in order and once.
/// </summary>
public sealed class Sequence : Component
{
    public const string StartedMessage = "OnCutsceneStarted";

    /// <summary>Starts and ends of all clips, sorted by time.</summary>
    private readonly Edge[] edges;
    private readonly SequenceClip[] clips;
    private IDisposable? running;
    private int passedEdges;
    private bool isInitialized;
    private bool hasSampled;

    public Sequence(params SequenceGroup[] groups)
    {
        Groups = groups;
        Directables = [.. groups.SelectMany(group => group.Attach(this))];
        clips = [.. Directables.OfType<SequenceClip>()];
        Length = clips.Select(clip => clip.EndTime).DefaultIfEmpty().Max();

        // At the same time, ends come before starts, except that a clip without length ends after its own start.
        edges =
        [
            .. clips.SelectMany(clip => new Edge[] { new(clip.StartTime, clip, IsEnd: false), new(clip.EndTime, clip, IsEnd: true) })
                .OrderBy(edge => edge.Time).ThenBy(edge => edge is { IsEnd: true, Clip.Length: > 0 } ? 0 : 1),
        ];
    }

    /// <summary>Raised once for each play: at the end, by <see cref="Stop"/>, or when the object is deactivated.</summary>
    public event Action? Stopped;

    public event Action<string, object?>? GlobalMessage;

    public IReadOnlyList<SequenceGroup> Groups { get; }

    /// <summary>Every group, followed by its tracks, each followed by its clips.</summary>
    public IReadOnlyList<IDirectable> Directables { get; }

    /// <summary>Seconds until the last clip ends.</summary>
    public float Length { get; }

    /// <summary>Clips are updated with the next frame, or by <see cref="Sample"/>.</summary>
    public float CurrentTime
    {
        get;
        set => field = Math.Clamp(value, 0, Length);
    }

    public SequenceUpdateMode UpdateMode { get; set; }

    public bool IsPlaying => running is not null;

    /// <summary>Stops the time. The clips are still sampled.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Matches the exact type only, not subclasses.</summary>
    public IEnumerable<T> GetDirectablesOfType<T>() => Directables.Where(one => one.GetType() == typeof(T)).Cast<T>();

    public T? GetTrackOfType<T>()
        where T : SequenceTrack => GetDirectablesOfType<T>().FirstOrDefault();

    /// <summary>Ignores case.</summary>
    public ActorGroup? FindActorGroup(string name) => Groups.OfType<ActorGroup>()
        .FirstOrDefault(group => group.Name.Length > 0 && group.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public void SendGlobalMessage(string name, object? value = null) => GlobalMessage?.Invoke(name, value);

    /// <summary>Plays from the start. Bind the actors first.</summary>
    public void Play()
    {
        if (IsPlaying || !IsActiveAndEnabled)
            return;
        if (!isInitialized)
            Array.ForEach(clips, clip => clip.OnInitialize());
        isInitialized = true;
        hasSampled = false;
        passedEdges = 0;
        CurrentTime = 0;
        running = Host.Current.On(FramePhase.Timelines, Advance);
    }

    /// <summary>Stops and leaves all active clips.</summary>
    public void Stop()
    {
        if (running is null)
            return;
        running.Dispose();
        running = null;
        foreach (var clip in clips)
            clip.Leave(isForward: true);
        Stopped?.Invoke();
    }

    /// <summary>Updates the clips to <see cref="CurrentTime"/>. Their callbacks may stop the sequence.</summary>
    public void Sample()
    {
        if (!IsPlaying)
            return;
        var isFirst = !hasSampled;
        hasSampled = true;
        if (isFirst)
        {
            foreach (var track in Directables.OfType<SequenceTrack>())
                track.OnEnter();
        }

        while (IsPlaying && passedEdges < edges.Length && edges[passedEdges].Time <= CurrentTime)
            edges[passedEdges++].Pass(isForward: true);
        while (IsPlaying && passedEdges > 0 && edges[passedEdges - 1].Time > CurrentTime)
            edges[--passedEdges].Pass(isForward: false);
        foreach (var clip in clips)
            clip.Update(CurrentTime - clip.StartTime);
        if (isFirst && IsPlaying)
            SendGlobalMessage(StartedMessage);
    }

    protected internal override void OnDisabled() => Stop();

    private void Advance()
    {
        var runsByItself = UpdateMode == SequenceUpdateMode.Normal;
        if (runsByItself && hasSampled && !IsPaused)
            CurrentTime += Host.Current.Clock.FrameTime;
        Sample();
        if (runsByItself && passedEdges == edges.Length)
            Stop();
    }

    private readonly record struct Edge(float Time, SequenceClip Clip, bool IsEnd)
    {
        public void Pass(bool isForward)
        {
            if (IsEnd != isForward)
            {
                Clip.Enter(isForward);
                return;
            }

            Clip.Update(IsEnd ? Clip.Length : 0);
            Clip.Leave(isForward);
        }
    }
}
