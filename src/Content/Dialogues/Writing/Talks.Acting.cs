using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Face, gestures and gaze.</summary>
public static partial class Talks
{
    // Moods last for the line, and while its answers are on offer.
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

    /// <summary>At the other character. Whoever listens does this unless told otherwise.</summary>
    public static Cue LooksAtOther => new(take =>
    {
        if (take.Partner is { } other)
            take.Add(new FocusTargetClip(new NewParentData(other.Slug, PersonFace.HeadBone).Find) { Length = take.Rest });
    });

    public static Cue LooksAtPlayer => new(take => take.Add(new FocusTargetClip(() => null) { Length = take.Rest }));

    /// <summary>The eyes let go of the player and drift into the distance.</summary>
    public static Cue Stares => new(take => take.Add(new DisableLookAt { Length = take.Rest }));

    /// <summary>The line is read, but not murmured: for "…" and for what the player only sees.</summary>
    public static Cue Silent => new(take => take.Speech = null);

    public static Cue ClosesEyes(float seconds = 1.4f) =>
        Cue.Of(new BlinkingClip { Animation = FaceAnimations.Blink, Length = seconds, BlendIn = 0.25f, BlendOut = 0.3f });

    /// <summary>Turns the head by these degrees, to the character's own right, and back at the end of the line.</summary>
    public static Cue Looks(float right, float up) => new(take =>
    {
        var (horizontal, vertical) = DialogCast.LookAngles(right, up, take.Actor?.Scale ?? 1);
        take.Add(new LookAtPosition(horizontal, vertical) { Length = take.Rest, BlendOut = take.Rest * 0.25f, InResponsiveness = 0.8f });
    });

    /// <summary>The line lasts at least this long.</summary>
    public static Cue Lasts(float seconds) => new(_ => { }, seconds);

    internal static AnimatorClip MoodClip(Mood mood, float seconds) => new() { Animation = FaceAnimations.Of(mood), Length = seconds };

    private static Cue Feels(Mood mood) => new(take => take.Add(MoodClip(mood, take.Rest)));

    private static Cue Does(Gesture gesture) => Cue.Of(new GestureClip(gesture));
}
