namespace MorvaneWorld.Engine.Timelines;

/// <summary>A clip of a <see cref="Sequence"/>. Times passed to its callbacks count from the clip's start.</summary>
public abstract class SequenceClip : IDirectable
{
    private bool isEntered;
    private float lastTime;

    public float StartTime { get; set; }

    public virtual float Length { get; set; }

    public float EndTime => StartTime + Length;

    public float BlendIn { get; init; }

    public float BlendOut { get; init; }

    /// <summary>An invalid clip is skipped.</summary>
    public virtual bool IsValid => true;

    public SequenceTrack Track { get; internal set; } = null!;

    public Sequence Root => Track.Group.Root;

    /// <summary>Rises from 0 to 1 over the blend-in and falls over the blend-out.</summary>
    public float GetClipWeight(float time) =>
        Math.Clamp(MathF.Min(BlendIn > 0 ? time / BlendIn : 1, BlendOut > 0 ? (Length - time) / BlendOut : 1), 0, 1);

    /// <summary>Creates a copy, because clips have state and each sequence needs its own.</summary>
    public SequenceClip CopyAt(float startTime)
    {
        var copy = (SequenceClip)MemberwiseClone();
        copy.StartTime = startTime;
        return copy;
    }

    /// <summary>Called once, before the first play.</summary>
    protected internal virtual void OnInitialize()
    {
    }

    protected internal virtual void OnEnter()
    {
    }

    /// <summary>Called for each sample inside the clip, and at its edge just before it is left.</summary>
    protected internal virtual void OnUpdate(float time, float previousTime)
    {
    }

    protected internal virtual void OnExit()
    {
    }

    /// <summary>The time has moved backwards into the clip.</summary>
    protected internal virtual void OnReverseEnter()
    {
    }

    /// <summary>The time has moved backwards out of the clip.</summary>
    protected internal virtual void OnReverse()
    {
    }

    internal void Enter(bool isForward)
    {
        if (!Track.IsActive || !IsValid)
            return;
        isEntered = true;
        lastTime = isForward ? 0 : Length;
        if (isForward)
            OnEnter();
        else
            OnReverseEnter();
    }

    internal void Update(float time)
    {
        if (!isEntered || !IsValid)
            return;
        var previous = lastTime;
        lastTime = time;
        OnUpdate(time, previous);
    }

    internal void Leave(bool isForward)
    {
        if (!isEntered)
            return;
        isEntered = false;
        // The actor may have been destroyed in the meantime.
        if (!IsValid)
            return;
        if (isForward)
            OnExit();
        else
            OnReverse();
    }
}

/// <summary>A clip that acts on a component of its track's actor. It is invalid if the actor has no such component.</summary>
public abstract class ActorClip<T> : SequenceClip
    where T : class
{
    public override bool IsValid => Track.Actor?.GetComponent<T>() is not null;

    protected T Actor => Track.Actor!.Require<T>();
}
