using MorvaneWorld.Audio;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>Beside a timeline director: turns its markers into audio signals.</summary>
public sealed class AudioEventTimelineListener : Component, IMarkerReceiver
{
    private readonly List<TimelineMarker> started = [];
    private SignalBus signalBus = null!;

    private void Construct(SignalBus bus) => signalBus = bus;

    public void OnMarker(TimelineMarker marker)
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
                signalBus.SafeFire(new StopAudioSignal(this, stop.AudioEvent));
                break;
            case StopAmbientTrackMarker stop:
                signalBus.SafeFire(new StopAmbientTrackSignal(stop.TrackId, stop.TrackCategories));
                break;
        }

        started.RemoveAll(play => Stops(marker, play));
    }

    /// <summary>For a timeline that is cut short: what it would have stopped later must not play on.</summary>
    public void DeliverRemainingStops(Timeline timeline)
    {
        foreach (var marker in timeline.Tracks.SelectMany(track => track.Markers).Where(stop => started.Exists(play => Stops(stop, play))))
            OnMarker(marker);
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
