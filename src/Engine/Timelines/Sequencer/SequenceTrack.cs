namespace MorvaneWorld.Engine.Timelines;

/// <summary>One line of clips in a <see cref="Sequence"/>. Its clips may overlap.</summary>
public class SequenceTrack(string name, params SequenceClip[] clips) : IDirectable
{
    public string Name => name;

    public IReadOnlyList<SequenceClip> Clips => clips;

    public SequenceGroup Group { get; private set; } = null!;

    /// <summary>Null while none is bound, and once it is destroyed.</summary>
    public SceneObject? Actor => Group is ActorGroup { Actor: { IsDestroyed: false } actor } ? actor : null;

    /// <summary>Switched off, it leaves its running clips and enters no more.</summary>
    public bool IsActive
    {
        get;
        set
        {
            field = value;
            if (!value)
                Array.ForEach(clips, clip => clip.Leave(isForward: true));
        }
    } = true;

    /// <summary>Before the first clip of a play is entered.</summary>
    protected internal virtual void OnEnter()
    {
    }

    internal IEnumerable<IDirectable> Attach(SequenceGroup group)
    {
        Group = group;
        foreach (var clip in clips)
            clip.Track = this;
        return [this, .. clips];
    }
}

/// <summary>A track of clips that do something, as opposed to animations.</summary>
public class ActionTrack(string name, params SequenceClip[] clips) : SequenceTrack(name, clips);
