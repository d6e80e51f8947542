namespace MorvaneWorld.Engine.Timelines;

public enum DirectorState
{
    Stopped,
    Playing,
    Paused,
}

public enum DirectorWrap
{
    /// <summary>Stops at the end.</summary>
    None,

    /// <summary>Holds the last frame and keeps playing.</summary>
    Hold,
}

/// <summary>Plays a timeline in game time on the objects bound to its tracks. Updated after the animators.</summary>
public sealed class TimelineDirector : Component
{
    private readonly Dictionary<TimelineTrack, object> bindings = [];
    private readonly List<TimelineMarker> passed = [];
    private TrackPlayback[] tracks = [];
    private IDisposable? running;
    private double time;
    private bool isFresh;

    public Timeline? Timeline
    {
        get;
        set
        {
            Stop();
            field = value;
            time = 0;
            tracks = [.. value?.Tracks.Select(track => track.Begin()) ?? []];
        }
    }

    public DirectorWrap Wrap { get; set; }

    public DirectorState State { get; private set; }

    public double Duration => Timeline?.Duration ?? 0;

    /// <summary>
    /// Setting the time skips the markers in between. The objects are updated with the next frame, or by <see cref="Evaluate"/>.
    /// </summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Duration);
            isFresh = true;
            foreach (var track in tracks)
                track.Prepare();
        }
    }

    /// <summary>Raised once for each play, at the end or when it is stopped.</summary>
    public event Action? Stopped;

    public void Bind(TimelineTrack track, object? to)
    {
        if (to is null)
            bindings.Remove(track);
        else
            bindings[track] = to;
    }

    /// <summary>Continues from the current time, or from the start if it had ended.</summary>
    public void Play()
    {
        if (Timeline is null || State == DirectorState.Playing || !IsActiveAndEnabled)
            return;
        if (State == DirectorState.Stopped)
            Time = time >= Duration ? 0 : time;
        State = DirectorState.Playing;
        running ??= Host.Current.On(FramePhase.Timelines, Advance);
    }

    public void Pause()
    {
        if (State == DirectorState.Playing)
            State = DirectorState.Paused;
    }

    public void Stop()
    {
        if (State == DirectorState.Stopped)
            return;
        State = DirectorState.Stopped;
        running?.Dispose();
        running = null;
        time = 0;
        Stopped?.Invoke();
    }

    /// <summary>Updates the bound objects immediately.</summary>
    public void Evaluate()
    {
        for (var i = 0; i < tracks.Length; i++)
            tracks[i].Process(bindings.GetValueOrDefault(Timeline!.Tracks[i]), time);
    }

    protected internal override void OnDisabled() => Stop();

    private void Advance()
    {
        if (State != DirectorState.Playing)
            return;
        var from = time;
        time = Math.Min(time + Host.Current.Clock.FrameTime, Duration);
        Evaluate();
        FireMarkers(from);
        if (time >= Duration && Wrap == DirectorWrap.None)
            Stop();
    }

    private void FireMarkers(double from)
    {
        foreach (var track in Timeline!.Tracks)
        {
            foreach (var marker in track.Markers)
            {
                if (marker.Time <= time && (marker.Time > from || (isFresh && marker.Time == from)))
                    passed.Add(marker);
            }
        }

        isFresh = false;
        if (passed.Count == 0)
            return;
        var receivers = Object.Components.OfType<IMarkerReceiver>().ToArray();
        // Sorted by time across all tracks.
        foreach (var marker in passed.OrderBy(marker => marker.Time).ToArray())
        {
            foreach (var receiver in receivers)
                Guard.Run(() => receiver.OnNotify(marker), $"{marker} of \"{Timeline?.Name}\"");
        }

        passed.Clear();
    }
}
