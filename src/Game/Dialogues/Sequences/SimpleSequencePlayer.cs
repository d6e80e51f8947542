using System.Collections;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Plays one sequence at a time, with smooth transitions between them.</summary>
public class SimpleSequencePlayer(SequenceUpdateMode updateMode)
{
    public const string EMOTION_TRACK_PREFIX = "EMOTION";
    public const string LIPSYNC_TRACK_PREFIX = "LipSync";

    private const float SequenceDisableDelay = 0.25f;

    private Routine? switching;

    public bool IsSwitching => switching is { IsDone: false };

    public bool IsPaused
    {
        get;
        set
        {
            field = value;
            Sequence?.IsPaused = value;
        }
    }

    protected Sequence? Sequence { get; private set; }

    public float GetCurrentTimelineTime() => Sequence?.CurrentTime ?? 0;

    /// <summary>Sets the time. Only has an effect in manual mode.</summary>
    public void Update(float currentTime)
    {
        if (updateMode == SequenceUpdateMode.Manual)
            Sequence?.CurrentTime = currentTime;
    }

    /// <param name="next">Null stops the current sequence.</param>
    public void PlaySequence(Sequence? next)
    {
        switching?.Stop();
        switching = RoutineRunner.PlayRoutine(Switch(next));
    }

    public virtual void CleanUp()
    {
        switching?.Stop();
        if (Sequence is not { } last)
            return;
        OnSequenceStopCalled();
        Sequence = null;
        last.Stop();
    }

    protected virtual void OnSequenceStopCalled()
    {
    }

    protected virtual void OnSequenceReady()
    {
    }

    protected void OnSequenceStop()
    {
        RoutineRunner.PlayRoutine(DeactivateLater(Sequence!.Object));
        OnSequenceStopCalled();
    }

    private static IEnumerator DeactivateLater(SceneObject instance)
    {
        yield return Wait.Seconds(SequenceDisableDelay);
        instance.ActiveSelf = false;
    }

    private IEnumerator Switch(Sequence? next)
    {
        // Waits for the end of a blink, because the eyes would otherwise open abruptly.
        var blinking = Sequence?.GetTrackOfType<BlinkingTrack>();
        while (blinking is { Weight: > 0 } && Sequence is { IsPlaying: true, IsPaused: false } && updateMode == SequenceUpdateMode.Normal)
        {
            if (blinking.Clips.Any(clip => !clip.IsValid))
            {
                Log.Error($"Sequence {Sequence.Object.Name} contains invalid blinking clip.");
                break;
            }

            yield return null;
        }

        if (Sequence is { IsDestroyed: false })
            ReleaseFaceAndVoice(Sequence);
        Sequence = next;
        if (next is null)
            yield break;
        next.Object.ActiveSelf = true;
        next.UpdateMode = updateMode;
        next.IsPaused = IsPaused;
        OnSequenceReady();
        next.Play();
    }

    /// <summary>The previous sequence continues for a moment, but no longer controls face and voice.</summary>
    private void ReleaseFaceAndVoice(Sequence old)
    {
        foreach (var track in old.Directables.OfType<SequenceTrack>())
        {
            if (track is AnimatorTrack animated && track.Name.Contains(EMOTION_TRACK_PREFIX, StringComparison.Ordinal))
                animated.Weight = 0;
            else if (track is ActionTrack && track.Name.Contains(LIPSYNC_TRACK_PREFIX, StringComparison.Ordinal))
                track.IsActive = false;
            else if (track is ActionTrack)
                // A line can be answered before its actions have ended. Ending them later would undo those of the next line.
                track.LeaveClips();
        }

        OnSequenceStop();
    }
}
