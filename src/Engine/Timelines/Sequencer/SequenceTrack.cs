namespace MorvaneWorld.Engine.Timelines;

/// <summary>A track of clips in a <see cref="Sequence"/>. Clips may overlap.</summary>
public class SequenceTrack(string name, params SequenceClip[] clips) : IDirectable
{
    public string Name => name;

    public IReadOnlyList<SequenceClip> Clips => clips;

    public SequenceGroup Group { get; private set; } = null!;

    /// <summary>Null if none is bound or it has been destroyed.</summary>
    public SceneObject? Actor => Group is ActorGroup { Actor: { IsDestroyed: false } actor } ? actor : null;

    /// <summary>An inactive track leaves its running clips and enters no others.</summary>
    public bool IsActive
    {
        get;
        set
        {
            field = value;
            if (!value)
                LeaveClips();
        }
    } = true;

    /// <summary>Ends the running clips. Later ones are still entered.</summary>
    public void LeaveClips() => Array.ForEach(clips, clip => clip.Leave(isForward: true));

    /// <summary>Called before the first clip of a play is entered.</summary>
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

/// <summary>A track of clips that perform actions, as opposed to animations.</summary>
public class ActionTrack(string name, params SequenceClip[] clips) : SequenceTrack(name, clips);
