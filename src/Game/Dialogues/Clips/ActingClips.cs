using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.People;

namespace MorvaneWorld.Dialogues;

/// <summary>Starts a gesture. It continues after the clip until its end.</summary>
public sealed class GestureClip(Gesture gesture) : ActorClip<PersonGestures>
{
    protected override void OnEnter() => Actor.Play(gesture);
}

/// <summary>Sets the arms' pose for a prop until the next clip of this type.</summary>
/// <param name="afterwards">The pose at the end of the clip. Null keeps the first one.</param>
public sealed class HoldClip(Hold hold, Hold? afterwards = null) : ActorClip<PersonGestures>
{
    protected override void OnEnter() => Actor.SetHold(hold);

    protected override void OnExit()
    {
        if (afterwards is { } next)
            Actor.SetHold(next);
    }
}

/// <summary>Animations of the face for animator tracks.</summary>
public static class FaceAnimations
{
    /// <summary>Closes the eyes by the weight.</summary>
    public static Clip Blink { get; } = new Clip("Blink", 0.1f).Add(new ScriptedMotion((animator, _, weight) => Face(animator)?.Blink = weight));

    /// <summary>Changes the mood with a transition. The mood remains until the next one is played.</summary>
    public static Clip Of(Mood mood) => new Clip(mood.ToString(), 1).Add(new ScriptedMotion((animator, _, weight) =>
    {
        if (weight > 0)
            Face(animator)?.Mood = mood;
    }));

    private static PersonFace? Face(Animator animator) => animator.GetComponent<DialogActorReferencesKeeper>()?.EyeController;
}
