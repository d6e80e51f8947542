/*
 * Loads a sequence for each dialog node, builds an instance and hands it to the
 * DialogSequenceHandler, whose phrase events are passed on. Request releases older instances and
 * ends in PlayDialogSequence, with null if the path is empty or if loading or building fails. The
 * counters messagesLeft and markedPhrasesLeft show when the timeline has run out of phrases; an
 * unmarked phrase then stands in until SkipPhrase ends it.
 */
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Player;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Loads and plays the sequences of dialog nodes. If a sequence is missing or has too few phrases, the remaining messages get phrases that
/// last until they are skipped. A missing asset therefore never blocks the story.
/// </summary>
public class DialogSequencePlayer : IPhraseHandler
{
    /// <summary>Number of instances that are kept while the next one is being loaded.</summary>
    private const int MAX_ACTIVE_TIMELINES = 1;

    private readonly DialogSequenceHandler dialogSequenceHandler;
    private readonly UnifiedLinkFactory linkFactory;
    private readonly IPlayerData playerData;
    private readonly Container container;
    private readonly List<(UnifiedAddressableLink<Template> Link, SceneObject Instance)> sequences = [];
    private UnifiedAddressableLink<Template>? loading;
    /// <summary>
    /// Changes with each Request and CleanUp, so that EndPhrase can tell whether a PhraseEnd
    /// subscriber has already moved the dialogue on.
    /// </summary>
    private int requests;
    private int messagesLeft;
    private int markedPhrasesLeft;
    private bool isInUnmarkedPhrase;

    public DialogSequencePlayer(
        SignalBus signalBus, UnifiedLinkFactory linkFactory, IPlayerData playerData, Container container, SequenceUpdateMode updateMode)
    {
        this.linkFactory = linkFactory;
        this.playerData = playerData;
        this.container = container;
        dialogSequenceHandler = new DialogSequenceHandler(signalBus, updateMode);
        dialogSequenceHandler.SequenceStarted += OnSequenceStarted;
        // The old sequence plays on while the next one loads and can still send phrase messages.
        // They must not reach subscribers or reduce the counters of the new request.
        dialogSequenceHandler.PhraseStart += () =>
        {
            if (!IsSwitching)
                PhraseStart?.Invoke();
        };
        dialogSequenceHandler.PhraseEnd += () =>
        {
            if (!IsSwitching)
                EndPhrase();
        };
    }

    public event Action? PhraseStart;

    public event Action? PhraseEnd;

    /// <summary>Also raised if the sequence of a node is missing, because subscribers wait for it to fade in.</summary>
    public event Action? SequenceStarted;

    /// <summary>Whether the last requested sequence is not playing yet.</summary>
    public bool IsSwitching => loading is not null || dialogSequenceHandler.IsSwitching;

    public bool IsPaused
    {
        get => dialogSequenceHandler.IsPaused;
        set => dialogSequenceHandler.IsPaused = value;
    }

    /// <summary>
    /// A chained component shares its phrase with the following one, so the flag of the last
    /// component does not count. Flags of false, true, false and any last value give 1 + 2 = 3
    /// messages.
    /// </summary>
    public virtual void UpdateDialogPart(IDialogPart dialogPart) => Request(
        dialogPart.SequencePath, dialogPart.GenderSpecificTimeline, 1 + dialogPart.MessageComponents.SkipLast(1).Count(one => !one.Chained));

    public void UpdateDialogPart(string path, bool genderSpecific) => Request(path, genderSpecific, messages: 1);

    /// <summary>
    /// An unmarked phrase has no end time to jump to, so it is ended directly, even during a
    /// switch. Any other skip during a switch is ignored, because it would act on the previous
    /// sequence.
    /// </summary>
    public virtual void SkipPhrase()
    {
        if (isInUnmarkedPhrase)
            EndPhrase();
        else if (!IsSwitching)
            dialogSequenceHandler.SkipPhrase();
    }

    public void SetCurrentTimelineTime(float currentTime) => dialogSequenceHandler.Update(currentTime);

    public float GetCurrentTimelineTime() => dialogSequenceHandler.GetCurrentTimelineTime();

    public virtual void CleanUp()
    {
        // Playback has to stop before Release destroys the instance that it uses.
        dialogSequenceHandler.CleanUp();
        Release(keep: 0);
    }

    protected virtual void OnSequenceStarted() => SequenceStarted?.Invoke();

    protected virtual Sequence InstantiateSequence(Template template)
    {
        var sequence = template.Copy().Require<Sequence>();
        foreach (var clip in sequence.Directables.OfType<IInjectable>())
            clip.Inject(container);
        return sequence;
    }

    private void Request(string path, bool genderSpecific, int messages)
    {
        Release(keep: MAX_ACTIVE_TIMELINES);
        messagesLeft = messages;
        if (path.Length == 0)
        {
            PlayDialogSequence(null);
            return;
        }

        // The field is set before LoadAsset, so that PlayDialogSequence can clear it even if a
        // callback runs at once.
        var link = loading = linkFactory.Create<Template>(
            new object(), genderSpecific ? AssetsPaths.TransformTimelinePathForGender(path, playerData.Gender) : path);
        link.LoadAsset(OnLoaded, OnFailed);

        void OnLoaded(Template template)
        {
            Sequence? sequence = null;
            if (!Guard.Run(() => sequence = InstantiateSequence(template), $"building the sequence {path}"))
            {
                OnFailed();
                return;
            }

            sequences.Add((link, sequence!.Object));
            PlayDialogSequence(sequence);
        }

        void OnFailed()
        {
            link.ReleaseAsset();
            PlayDialogSequence(null);
        }
    }

    private void PlayDialogSequence(Sequence? sequence)
    {
        loading = null;
        markedPhrasesLeft = sequence?.GetDirectablesOfType<PhraseEvent>().Count() ?? 0;
        dialogSequenceHandler.PlaySequence(sequence);
        // Without a timeline no start message will arrive, so the start is reported here.
        if (sequence is null)
            OnSequenceStarted();
        BeginUnmarkedPhraseIfNeeded();
    }

    /// <summary>
    /// With 3 messages and 2 marked phrases, the second end leaves 1 and 0, which begins an
    /// unmarked phrase. The end of that one leaves 0 and -1, and no further phrase begins.
    /// </summary>
    private void EndPhrase()
    {
        var request = requests;
        isInUnmarkedPhrase = false;
        messagesLeft--;
        markedPhrasesLeft--;
        PhraseEnd?.Invoke();
        if (request == requests)
            BeginUnmarkedPhraseIfNeeded();
    }

    private void BeginUnmarkedPhraseIfNeeded()
    {
        isInUnmarkedPhrase = messagesLeft > 0 && markedPhrasesLeft <= 0;
        if (isInUnmarkedPhrase)
            PhraseStart?.Invoke();
    }

    private void Release(int keep)
    {
        loading?.ReleaseAsset();
        loading = null;
        isInUnmarkedPhrase = false;
        requests++;
        // Removes the oldest first. With A playing, a request for B keeps A for the transition; a
        // later request for C removes A and keeps B. Each instance is destroyed before its asset
        // is released.
        while (sequences.Count > keep)
        {
            var (link, instance) = sequences[0];
            sequences.RemoveAt(0);
            instance.ActiveSelf = false;
            instance.Destroy();
            link.ReleaseAsset();
        }
    }
}
