namespace MorvaneWorld.Engine.Timelines;

/// <summary>Tracks and markers on a common time axis. Read-only while it plays, so any number of directors may share it.</summary>
/// <param name="Duration">Seconds.</param>
public sealed record Timeline(string Name, double Duration, params TimelineTrack[] Tracks);

/// <summary>One track of a timeline. It animates one bound object: a camera, an image, a sound.</summary>
public abstract class TimelineTrack
{
    public string Name { get; init; } = "";

    /// <summary>Markers that are reported to the components beside the director.</summary>
    public IReadOnlyList<TimelineMarker> Markers { get; init; } = [];

    /// <summary>Creates the state of this track for one playback.</summary>
    public abstract TrackPlayback Begin();
}

/// <summary>A point in time of a timeline. Its type says what it means.</summary>
public abstract record TimelineMarker(double Time);

/// <summary>A track without clips or a bound object, only markers.</summary>
public sealed class MarkerTrack : TimelineTrack
{
    public override TrackPlayback Begin() => new Nothing();

    private sealed class Nothing : TrackPlayback
    {
        public override void Process(object? bound, double time)
        {
        }
    }
}

public abstract class TrackPlayback
{
    /// <summary>Called at the start and after each jump.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>Updates the bound object to a time.</summary>
    public abstract void Process(object? bound, double time);
}

/// <summary>A component beside a director that receives its markers.</summary>
public interface IMarkerReceiver
{
    void OnNotify(TimelineMarker marker);
}
