using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>Converts the markers of a timeline director on the same object to audio signals.</summary>
public sealed class AudioEventTimelineListener : Component, IMarkerReceiver
{
    /// <summary>Only lasting sounds are stopped by markers. They would break off at full volume.</summary>
    private static readonly EaseData FadeOut = new(Ease.Linear, 1);

    private readonly List<TimelineMarker> started = [];
    [Inject] private SignalBus signalBus = null!;

    public void OnNotify(TimelineMarker marker)
    {
        switch (marker)
        {
            case PlayAudioEventMarker play:
                started.Add(play);
                signalBus.SafeFire(new PlayAudioSignal(this, play.AudioEvent));
                break;
            case PlayAmbientTrackMarker play:
                started.Add(play);
                signalBus.SafeFire(new PlayAmbientTrackSignal(play.TrackId, play.TrackCategories));
                break;
            case StopAudioEventMarker stop:
                signalBus.SafeFire(new StopAudioSignal(this, stop.AudioEvent, FadeOut));
                break;
            case StopAmbientTrackMarker stop:
                signalBus.SafeFire(new StopAmbientTrackSignal(stop.TrackId, stop.TrackCategories));
                break;
        }

        started.RemoveAll(play => Stops(marker, play));
    }

    /// <summary>Stops sounds and music that the timeline would have stopped later. To be called when a timeline is ended early.</summary>
    public void DeliverRemainingStops(Timeline timeline)
    {
        foreach (var marker in timeline.Tracks.SelectMany(track => track.Markers).Where(stop => started.Exists(play => Stops(stop, play))))
            OnNotify(marker);
        started.Clear();
    }

    private static bool Stops(TimelineMarker stop, TimelineMarker play) => (stop, play) switch
    {
        (StopAudioEventMarker a, PlayAudioEventMarker b) => a.AudioEvent == b.AudioEvent,
        (StopAmbientTrackMarker a, PlayAmbientTrackMarker b) =>
            a.TrackId == b.TrackId && (a.TrackCategories ?? []).SequenceEqual(b.TrackCategories ?? []),
        _ => false,
    };
}
