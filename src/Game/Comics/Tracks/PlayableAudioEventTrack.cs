using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>A sound with its start and end time in seconds.</summary>
public sealed record PlayableAudioEventClip(BaseAudioEvent AudioEvent, double Start, double End);

/// <summary>
/// Plays sounds through the bound bridge. A sound stops at the end of its clip, or when the bridge reports the end of the timeline.
/// </summary>
public sealed class PlayableAudioEventTrack(params PlayableAudioEventClip[] clips) : TimelineTrack
{
    private const double TOLERANCE = 0.01;

    public override TrackPlayback Begin() => new Playback(clips);

    private sealed class Playback(PlayableAudioEventClip[] clips) : TrackPlayback
    {
        private readonly HashSet<PlayableAudioEventClip> playing = [];
        private DirectorAndAudioEventBridge? bridge;
        private bool hasEnded;

        public override void Prepare()
        {
            StopAll();
            hasEnded = false;
        }

        public override void Process(object? bound, double time)
        {
            if (bound is not DirectorAndAudioEventBridge current || hasEnded)
                return;
            if (bridge is null)
                (bridge = current).HasEnded += StopAll;
            foreach (var clip in clips)
            {
                var isDue = time >= clip.Start && clip.End - time > TOLERANCE;
                if (isDue && playing.Add(clip))
                    bridge.PlayAudioEvent(clip.AudioEvent);
                else if (!isDue && playing.Remove(clip))
                    bridge.StopAudioEvent(clip.AudioEvent);
            }
        }

        private void StopAll()
        {
            foreach (var clip in playing)
                bridge!.StopAudioEvent(clip.AudioEvent);
            playing.Clear();
            bridge?.HasEnded -= StopAll;
            bridge = null;
            hasEnded = true;
        }
    }
}
