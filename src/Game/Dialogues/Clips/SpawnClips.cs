using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>A template with a name, by which later clips find the copy.</summary>
public sealed record NamedTemplate(string Name, Template Template)
{
    public string CopyName => Name + "(Clone)";

    public Transform Copy()
    {
        var copy = Template.Copy();
        copy.Name = CopyName;
        return copy.Transform;
    }
}

/// <summary>
/// A track for spawned objects. Its <see cref="SubGameObjectClip"/>s control the object of its first <see cref="Spawn"/>.
/// </summary>
public sealed class GameObjectControlTrack(params SequenceClip[] clips) : ActionTrack("Objects", clips)
{
    protected override void OnEnter()
    {
        if (Clips.OfType<Spawn>().FirstOrDefault() is not { } spawn)
            return;
        foreach (var clip in Clips.OfType<SubGameObjectClip>())
            clip.SpawnClip = spawn;
    }
}

/// <summary>Attaches a new object to a part of the actor. It remains after the clip, and is destroyed with the actor.</summary>
public sealed class Spawn(NamedTemplate targetPrefab, string childTransformName, PropTransformation? pose = null) : SequenceClip
{
    public event Action? ObjectSpawned;

    public SceneObject? Instance { get; private set; }

    public override bool IsValid => Track.Actor is not null;

    protected override void OnEnter()
    {
        if (Track.Actor!.Find(childTransformName) is not { } parent)
        {
            Log.Error($"Child Transform with name '{childTransformName}', can't be found on actor '{Track.Actor.Name}' hierarchy");
            return;
        }

        Instance = targetPrefab.Copy().Object;
        Instance.Transform.SetParent(parent.Transform);
        (pose ?? new()).ApplyTo(Instance.Transform);
        ObjectSpawned?.Invoke();
    }

    protected override void OnReverse()
    {
        Instance?.DestroyNow();
        Instance = null;
        ObjectSpawned = null;
    }
}

/// <summary>Destroys an object that a <see cref="Spawn"/> of this or an earlier sequence has attached to the actor.</summary>
public sealed class DetachObjectPrefab(NamedTemplate targetPrefab) : SequenceClip
{
    private (Transform Parent, PropTransformation Pose)? saved;

    public override bool IsValid => Track.Actor is not null;

    protected override void OnEnter()
    {
        if (Track.Actor!.Find(targetPrefab.CopyName)?.Transform is not { } child)
        {
            Log.Error($"Child Transform with name '{targetPrefab.CopyName}', can't be found on actor '{Track.Actor.Name}' hierarchy");
            return;
        }

        saved = (child.Parent!, new() { Position = child.LocalPosition, Rotation = child.LocalEulerAngles, Scale = child.LocalScale });
        child.Object.DestroyNow();
    }

    protected override void OnReverse()
    {
        if (saved is not var (parent, pose))
            return;
        var copy = targetPrefab.Copy();
        copy.SetParent(parent);
        pose.ApplyTo(copy);
    }
}

public abstract class SubGameObjectClip : SequenceClip
{
    public Spawn? SpawnClip { get; set; }

    protected SceneObject? Target => SpawnClip?.Instance;
}

/// <summary>Plays an animation on the animator of a spawned object.</summary>
public sealed class PlayAnimation(Clip clip) : SubGameObjectClip
{
    public enum WrapMode { Loop, PingPong }

    public override float Length { get; set; } = 5;

    public WrapMode Wrap { get; init; }

    public float Weight { get; init; } = 1;

    /// <summary>Start time within the animation, in seconds.</summary>
    public float Offset { get; init; }

    public float Speed { get; init; } = 1;

    protected override void OnUpdate(float time, float previousTime)
    {
        if (Target?.GetComponent<Animator>() is not { } animator || clip.Length <= 0)
            return;
        var played = (Offset + time) * Speed;
        var at = Wrap == WrapMode.Loop ? played % clip.Length : clip.Length - MathF.Abs(played % (2 * clip.Length) - clip.Length);
        clip.Apply(animator, at, Weight * GetClipWeight(time));
    }
}
