using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Builds the sequence of a line for one character. Cues add clips to it.</summary>
public sealed class LineSequenceBuilder
{
    /// <summary>The character continues to blink while the player selects a response.</summary>
    private const float IdleSeconds = 36_000;

    /// <summary>A line without responses waits for the player. Only if nobody skips it, it ends after this time.</summary>
    private const float WaitingSeconds = 3600;

    /// <summary>Responses appear while the line is still being spoken.</summary>
    private const float BeforeAnswers = 1.25f;
    private const float VoiceStart = 0.25f, MinReadingSeconds = 2.4f, SecondsPerLetter = 0.085f;

    /// <summary>Between two messages of a line.</summary>
    private const float PauseSeconds = 0.8f;

    private readonly List<SequenceClip> clips = [];
    private readonly List<(float Start, float Length, Speech Speech)> phrases = [];
    private readonly bool isSecond;

    private enum Pace { Waits, ForAnswers, PassesBy }

    /// <param name="texts">The messages of the line.</param>
    internal LineSequenceBuilder(LineStep line, IReadOnlyList<string> texts, CastMember? actor, CastMember? partner, bool isSecond)
    {
        Actor = actor;
        Partner = partner;
        this.isSecond = isSecond;
        foreach (var (index, text) in texts.Index())
            AddPhrase(line, text, isLast: index == texts.Count - 1);
        Speaks = line.IsSecondSpeaker == isSecond;
        foreach (var cue in line.Cues.Where(cue => cue.IsListeners != Speaks))
        {
            Now = cue.Start;
            cue.Apply(this);
        }

        Now = 0;
    }

    /// <summary>The duration of the line's animations in seconds. Responses may appear, and end it, before.</summary>
    public float Length { get; private set; }

    /// <summary>The time between the start of the current cue and the end of the line's animations.</summary>
    public float Rest => Length - Now;

    /// <summary>Null if there is no visible character.</summary>
    public CastMember? Actor { get; }

    public CastMember? Partner { get; }

    public bool HasVoice { get; set; } = true;

    /// <summary>The height of the visible area in metres.</summary>
    public float Span { get; set; } = DialogSettings.WaistUp;

    private bool Speaks { get; }

    private float Now { get; set; }

    /// <param name="after">In seconds from the start of the current cue.</param>
    public void Add(SequenceClip clip, float after = 0) => clips.Add(clip.CopyAt(MathF.Min(Now + after, Length)));

    internal SceneObject Build(string name)
    {
        foreach (var phrase in isSecond ? [] : phrases)
            Add(new PhraseEvent { Length = phrase.Length }, phrase.Start);
        if (Actor is not null)
            AddPresence();

        var sequence = new Sequence(
            new ActorGroup(DialogActorReferencesKeeper.ACTOR_BODY_ID,
                new BlinkingTrack(Only(clip => clip is BlinkingClip or RandomBlinkingClip)),
                new AnimatorTrack(SimpleSequencePlayer.EMOTION_TRACK_PREFIX, Only(IsMood)),
                new AnimatorTrack("Animations", Only(clip => clip is AnimatorClip)),
                new ActionTrack(SimpleSequencePlayer.LIPSYNC_TRACK_PREFIX, Only(clip => clip is VoiceClip)),
                new GameObjectControlTrack(Only(clip => clip is Spawn or SubGameObjectClip or DetachObjectPrefab)),
                new ActionTrack("Acting", Only(clip => clip is not (ActorClip<LookAtHub> or MessageClip or AudioEventClip or HapticClip)))),
            new ActorGroup(DialogActorReferencesKeeper.LOOK_AT_POINTER_ID, new ActionTrack("Gaze", Only(clip => clip is ActorClip<LookAtHub>))),
            new SequenceGroup(
                new AudioEventTrack(Only(clip => clip is AudioEventClip)),
                new HapticTrack(Only(clip => clip is HapticClip)),
                new SequenceTrack("Director", Only(_ => true))));
        return new SceneObject(name).Add(sequence).Object;
    }

    private void AddPhrase(LineStep line, string text, bool isLast)
    {
        var start = phrases.Count == 0 ? 0 : Length + PauseSeconds;
        var speech = new Speech(text);
        var spoken = Actor is null ? 0.5f : VoiceStart + speech.Length;
        var read = MathF.Max(spoken + 1, MinReadingSeconds + text.Length * SecondsPerLetter);
        var minSeconds = isLast ? line.Cues.Select(cue => cue.Start + cue.Seconds - start).DefaultIfEmpty().Max() : 0;
        var length = PaceOf(line, isLast) switch
        {
            Pace.ForAnswers => BeforeAnswers,
            Pace.PassesBy => read,
            _ => WaitingSeconds,
        };
        length = MathF.Max(length, minSeconds);
        phrases.Add((start, length, speech));
        Length = start + MathF.Max(length, spoken);
    }

    private static Pace PaceOf(LineStep line, bool isLast)
    {
        if (isLast && line.Answers.Exists(answer => answer is { Condition: null, IsOnce: false }))
            return Pace.ForAnswers;
        // If all responses have conditions, either they appear or the next line does.
        return line.Cues.Exists(cue => cue.PassesBy) || (isLast && line.Answers.Count > 0) ? Pace.PassesBy : Pace.Waits;
    }

    private static bool IsMood(SequenceClip clip) => clip is AnimatorClip { Animation.Name: var name } && Enum.TryParse<Mood>(name, out _);

    /// <summary>Adds the default animations for everything that no cue defines.</summary>
    private void AddPresence()
    {
        clips.Insert(0, Talks.MoodClip(Mood.Neutral, Length));
        var blinksFrom = clips.OfType<BlinkingClip>().Select(clip => clip.EndTime).DefaultIfEmpty().Max();
        Add(new RandomBlinkingClip { Animation = FaceAnimations.Blink, Length = IdleSeconds, BlinkIntervals = new(1, 3.5f) }, blinksFrom);
        if (!Speaks)
        {
            if (!clips.Exists(clip => clip is ActorClip<LookAtHub>))
                Talks.LooksAtOther.Apply(this);
            return;
        }

        Add(new ShotClip(Span));
        foreach (var phrase in HasVoice ? phrases : [])
            Add(new VoiceClip(phrase.Speech), phrase.Start + VoiceStart);
    }

    /// <summary>Removes and returns the matching clips that have not been assigned to a track.</summary>
    private SequenceClip[] Only(Predicate<SequenceClip> fits)
    {
        var taken = clips.FindAll(fits);
        clips.RemoveAll(fits);
        return [.. taken];
    }
}
