namespace MorvaneWorld.Engine.Timelines;

/// <summary>Things that happen side by side along one time. Read-only while it plays; any number of directors may play it.</summary>
/// <param name="Duration">Seconds.</param>
public sealed record Timeline(string Name, double Duration, params TimelineTrack[] Tracks);

/// <summary>One line of a timeline, for one bound object: a camera, a picture, a sound.</summary>
public abstract class TimelineTrack
{
    public string Name { get; init; } = "";

    /// <summary>Moments that the components beside the director are told of.</summary>
    public IReadOnlyList<TimelineMarker> Markers { get; init; } = [];

    /// <summary>What it remembers while one director plays it.</summary>
    public abstract TrackPlayback Begin();
}

/// <summary>A moment of a timeline; its kind says what it means.</summary>
public abstract record TimelineMarker(double Time);

/// <summary>Only markers, for nobody in particular.</summary>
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
    /// <summary>Before frames are shown anew: at the start, and after every jump.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>Brings the bound object to a moment of the timeline.</summary>
    public abstract void Process(object? bound, double time);
}

/// <summary>A component beside a director that hears its markers.</summary>
public interface IMarkerReceiver
{
    void OnMarker(TimelineMarker marker);
}
