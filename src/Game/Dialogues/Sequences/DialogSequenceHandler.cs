/*
 * Follows a playing sequence through its global messages. The base class calls OnSequenceReady
 * just before it plays a sequence, which resets the phrase counters and attaches OnGlobalMessage,
 * and OnSequenceStopCalled to detach it again. The counters startCalls and currentPhraseIndex let
 * phrases that overlap on the timeline be reported one after another. SkipPhrase only moves the
 * time and raises no event, since PhraseEnd comes from the PHRASE_END message.
 */
using System.Collections;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Converts the messages of the current sequence into phrase events, and into signals for screen effects, music and shadows.
/// </summary>
public sealed class DialogSequenceHandler(SignalBus signalBus, SequenceUpdateMode updateMode) : SimpleSequencePlayer(updateMode)
{
    /// <summary>
    /// Holds addresses from both toggles and triggers, including effects that were switched off
    /// again. CleanUp sends one off signal for each address.
    /// </summary>
    private readonly HashSet<string> toggledSSFX = [];
    private List<PhraseEvent> phraseEvents = [];
    private Routine? announcing;
    private int currentPhraseIndex;
    /// <summary>
    /// Number of PHRASE_START messages so far. If phrase 1 starts during phrase 0, this is 2 while
    /// currentPhraseIndex is still 0, so the start is held back until OnPhraseEnd raises the index
    /// to 1.
    /// </summary>
    private int startCalls;

    public event Action? PhraseStart;

    public event Action? PhraseEnd;

    /// <summary>Raised at the end of the sequence's first frame, when all poses have been applied.</summary>
    public event Action? SequenceStarted;

    public void SkipPhrase()
    {
        if (Sequence is not { } sequence || currentPhraseIndex >= phraseEvents.Count)
            return;
        var end = phraseEvents[currentPhraseIndex].EndTime;
        // Must be computed before the time changes. At time 5 with a phrase end at 7.5,
        // subscribers are told 2.5, so that effects outside the timeline can catch up.
        var skipped = end - sequence.CurrentTime;
        sequence.CurrentTime = end;
        signalBus.SafeFire(new TimelineTimeSkipSignal(skipped));
    }

    public override void CleanUp()
    {
        // A pending announcement would otherwise raise SequenceStarted after the clean-up.
        announcing?.Stop();
        foreach (var address in toggledSSFX)
            signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, address, false));
        toggledSSFX.Clear();
        base.CleanUp();
    }

    protected override void OnSequenceReady()
    {
        phraseEvents = [.. Sequence!.GetDirectablesOfType<PhraseEvent>()];
        currentPhraseIndex = 0;
        startCalls = 0;
        Sequence.Stopped += OnSequenceStop;
        Sequence.GlobalMessage += OnGlobalMessage;
    }

    /// <summary>
    /// Needs Sequence to refer to the sequence that is being left. It can run twice for one
    /// sequence, when that stops by itself and again at the next switch; removing an absent handler
    /// has no effect.
    /// </summary>
    protected override void OnSequenceStopCalled()
    {
        Sequence!.Stopped -= OnSequenceStop;
        Sequence.GlobalMessage -= OnGlobalMessage;
    }

    private void OnGlobalMessage(string eventName, object? value)
    {
        // In the cases that name a data type, a null value or one of another type matches nothing
        // and is ignored.
        switch (eventName, value)
        {
            case (GlobalMessagesNames.CUTSCENE_START, _):
                announcing?.Stop();
                announcing = RoutineRunner.PlayRoutine(AnnounceStart());
                break;
            case (GlobalMessagesNames.PHRASE_START, _):
                if (startCalls++ == currentPhraseIndex)
                    PhraseStart?.Invoke();
                break;
            case (GlobalMessagesNames.PHRASE_END, _):
                OnPhraseEnd();
                break;
            case (GlobalMessagesNames.TOGGLE_SSFX, ScreenEffectToggleData effect):
                toggledSSFX.Add(effect.AssetAddress);
                signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, effect.AssetAddress, effect.Active));
                break;
            case (GlobalMessagesNames.TRIGGER_SSFX, ScreenEffectTriggerData trigger):
                toggledSSFX.Add(trigger.AssetAddress);
                signalBus.SafeFire(new SetSSFXTriggerSignal(trigger.AssetAddress, trigger.TriggerHash));
                break;
            case (GlobalMessagesNames.PLAY_AMBIENT, PlayAmbientTrackData track):
                signalBus.SafeFire(new PlayAmbientTrackSignal(track.TrackId));
                break;
            case (GlobalMessagesNames.STOP_AMBIENT, _):
                signalBus.SafeFire(new StopAmbientSignal());
                break;
            case (GlobalMessagesNames.REFRESH_SHADOW, _):
                signalBus.SafeFire(new RefreshShadowSignal());
                break;
        }
    }

    private void OnPhraseEnd()
    {
        var sequence = Sequence;
        currentPhraseIndex++;
        PhraseEnd?.Invoke();
        // Reports a phrase that started during the previous one, unless the dialogue has continued in the meantime.
        if (Sequence == sequence && startCalls > currentPhraseIndex)
            PhraseStart?.Invoke();
    }

    private IEnumerator AnnounceStart()
    {
        yield return Wait.EndOfFrame;
        SequenceStarted?.Invoke();
    }
}
