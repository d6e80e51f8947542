using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Cues for facial expressions, gestures and gaze.</summary>
public static partial class Talks
{
    private const float MaxLookSeconds = 6;

    // Moods last until the next line, including the time in which responses are offered.
    public static Cue Happy => Feels(Mood.Happy);
    public static Cue Sad => Feels(Mood.Sad);
    public static Cue Cross => Feels(Mood.Cross);
    public static Cue Surprised => Feels(Mood.Surprised);
    public static Cue Afraid => Feels(Mood.Afraid);
    public static Cue Sly => Feels(Mood.Sly);
    public static Cue Weary => Feels(Mood.Weary);

    public static Cue Explain => Does(Gesture.Explain);
    public static Cue Offer => Does(Gesture.Offer);
    public static Cue Point => Does(Gesture.Point);
    public static Cue Shrug => Does(Gesture.Shrug);
    public static Cue Nod => Does(Gesture.Nod);
    public static Cue ShakeHead => Does(Gesture.ShakeHead);
    public static Cue Wave => Does(Gesture.Wave);
    public static Cue Think => Does(Gesture.Think);
    public static Cue HandOnHeart => Does(Gesture.HandOnHeart);
    public static Cue Warn => Does(Gesture.Warn);
    public static Cue Bow => Does(Gesture.Bow);
    public static Cue Laugh => Does(Gesture.Laugh);

    public static Cue LooksAway => Looks(right: 42, up: -6);
    public static Cue LooksDown => Looks(right: -10, up: -32);
    public static Cue LooksUp => Looks(right: 14, up: 26);

    /// <summary>Looks at the other character. This is the default for the listener.</summary>
    public static Cue LooksAtOther => new(line =>
    {
        if (line.Partner is { } other)
            line.Add(new FocusTargetClip(new NewParentData(other.Slug, PersonFace.HeadBone).Find) { Length = line.Rest });
    });

    public static Cue LooksAtPlayer => new(line => line.Add(new FocusTargetClip(() => null) { Length = line.Rest }));

    /// <summary>Moves the gaze from the player into the distance.</summary>
    public static Cue Stares => new(line => line.Add(new DisableLookAt { Length = line.Rest }));

    /// <summary>The line has no voice, for "…" and for descriptions.</summary>
    public static Cue Silent => new(line => line.HasVoice = false);

    public static Cue ClosesEyes(float seconds = 1.4f) =>
        Cue.Of(new BlinkingClip { Animation = FaceAnimations.Blink, Length = seconds, BlendIn = 0.25f, BlendOut = 0.3f });

    /// <summary>Turns the head by these degrees, to the character's right and up, and back after some seconds.</summary>
    public static Cue Looks(float right, float up) => new(line =>
    {
        var (horizontal, vertical) = DialogCast.LookAngles(right, up, line.Actor?.Scale ?? 1);
        var seconds = MathF.Min(line.Rest, MaxLookSeconds);
        line.Add(new LookAtPosition(horizontal, vertical) { Length = seconds, BlendOut = seconds * 0.25f, InResponsiveness = 0.8f });
    });

    /// <summary>The line ends by itself when there was time to read it, and not before these seconds. For music and passing remarks.</summary>
    public static Cue Lasts(float seconds = 0) => new(_ => { }, seconds) { PassesBy = true };

    internal static AnimatorClip MoodClip(Mood mood, float seconds) => new() { Animation = FaceAnimations.Of(mood), Length = seconds };

    private static Cue Feels(Mood mood) => new(line => line.Add(MoodClip(mood, line.Rest)));

    private static Cue Does(Gesture gesture) => Cue.Of(new GestureClip(gesture));
}
