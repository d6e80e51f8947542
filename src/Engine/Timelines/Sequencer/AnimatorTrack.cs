using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Engine.Timelines;

/// <summary>Blends animations over the pose that the actor's animator has set in this frame.</summary>
public class AnimatorTrack(string name, params SequenceClip[] clips) : SequenceTrack(name, clips)
{
    /// <summary>0 to 1.</summary>
    public float Weight
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    /// <param name="time">Seconds into the animation.</param>
    public void Evaluate(AnimatorClip clip, float time, float clipWeight = 1)
    {
        if (clip.Animation is { } animation && Actor?.GetComponent<Animator>() is { } animator)
            animation.Apply(animator, animation.Loops ? time % animation.Length : MathF.Min(time, animation.Length), Weight * clipWeight);
    }
}

/// <summary>Plays an animation on an <see cref="AnimatorTrack"/>.</summary>
public class AnimatorClip : SequenceClip
{
    public Clip? Animation { get; init; }

    /// <summary>Seconds of the clip that pass before the animation's time is 0.</summary>
    public float ClipOffset { get; init; }

    public float PlaybackSpeed { get; init; } = 1;

    public float Weight { get; init; } = 1;

    public override bool IsValid => Animation is not null;

    protected AnimatorTrack? AnimatorTrack => Track as AnimatorTrack;

    protected float AnimationTime(float time) => MathF.Max(0, time - ClipOffset) * PlaybackSpeed;

    protected internal override void OnUpdate(float time, float previousTime) =>
        AnimatorTrack?.Evaluate(this, AnimationTime(time), GetClipWeight(time) * Weight);
}
