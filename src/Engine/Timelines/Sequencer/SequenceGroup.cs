namespace MorvaneWorld.Engine.Timelines;

/// <summary>A group, a track or a clip of a <see cref="Sequence"/>.</summary>
public interface IDirectable;

/// <summary>A group of tracks. Tracks of a plain group act on the sequence itself.</summary>
public class SequenceGroup(params SequenceTrack[] tracks) : IDirectable
{
    public Sequence Root { get; private set; } = null!;

    internal IEnumerable<IDirectable> Attach(Sequence root)
    {
        Root = root;
        return [this, .. tracks.SelectMany(track => track.Attach(this))];
    }
}

/// <summary>A group whose tracks act on one object, which is bound by the group's name before the sequence plays.</summary>
public sealed class ActorGroup(string name, params SequenceTrack[] tracks) : SequenceGroup(tracks)
{
    public string Name => name;

    public SceneObject? Actor { get; set; }
}
