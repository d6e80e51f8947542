using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.People;

namespace MorvaneWorld.Dialogues;

/// <summary>Starts a gesture, which ends by itself.</summary>
public sealed class GestureClip(Gesture gesture) : ActorClip<PersonGestures>
{
    protected override void OnEnter() => Actor.Play(gesture);
}

/// <summary>Poses the arms for a prop, until the next such clip.</summary>
public sealed class HoldClip(Hold hold) : ActorClip<PersonGestures>
{
    protected override void OnEnter() => Actor.SetHold(hold);
}

/// <summary>The animations of a face, for animator tracks.</summary>
public static class FaceAnimations
{
    /// <summary>The eyes close as far as the weight says.</summary>
    public static Clip Blink { get; } = new Clip("Blink", 0.1f).Add(new ScriptedMotion((animator, _, weight) => Face(animator)?.Blink = weight));

    /// <summary>The face eases into the mood by itself, and keeps it until another one is played.</summary>
    public static Clip Of(Mood mood) => new Clip(mood.ToString(), 1).Add(new ScriptedMotion((animator, _, weight) =>
    {
        if (weight > 0)
            Face(animator)?.Mood = mood;
    }));

    private static PersonFace? Face(Animator animator) => animator.GetComponent<DialogActorReferencesKeeper>()?.EyeController;
}
