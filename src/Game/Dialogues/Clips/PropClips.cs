using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Shows a prop during the clip.</summary>
public class ShowPropClip(string propSlug, PropTransformation? transformation = null) : ActorClip<PropHub>
{
    public override float Length { get; set; } = 5;

    protected override void OnEnter() => Toggle(true);

    protected override void OnReverseEnter() => Toggle(true);

    protected override void OnExit() => Toggle(false);

    protected override void OnReverse() => Toggle(false);

    protected void Toggle(bool isShown)
    {
        Actor.ToggleProp(propSlug, isShown);
        if (isShown)
            Actor.SetPropTransformation(propSlug, transformation ?? new());
    }
}

/// <summary>Shows or hides a prop permanently.</summary>
public sealed class TogglePropClip(string propSlug, bool isEnabled = true, PropTransformation? transformation = null)
    : ShowPropClip(propSlug, transformation)
{
    public override float Length { get; set; }

    protected override void OnEnter() => Toggle(isEnabled);

    protected override void OnReverse() => Toggle(!isEnabled);

    protected override void OnExit()
    {
    }

    protected override void OnReverseEnter()
    {
    }
}

/// <summary>References an object in the scene by the name of its root and its own name.</summary>
/// <param name="DynamicallySpawned">Whether the root is a copy of a template, whose name ends in "(Clone)".</param>
public sealed record NewParentData(string RootName, string BoneName, bool DynamicallySpawned = true)
{
    public Transform? Find()
    {
        var name = DynamicallySpawned && !RootName.Contains("Clone", StringComparison.Ordinal) ? RootName + "(Clone)" : RootName;
        var scene = Host.Current.Scenes.AllObjects();
        // Searches below the root first, because all people have the same bone names.
        return scene.FirstOrDefault(one => one.Name == name) is { } root
            ? (root.Find(BoneName) ?? scene.FirstOrDefault(one => one.Name == BoneName))?.Transform
            : null;
    }
}

/// <summary>Changes the parent of a prop, and keeps its world pose. If the new parent does not exist, the prop has none.</summary>
public sealed class ChangePropParentClip(string propSlug, NewParentData newParent) : ActorClip<PropHub>
{
    private Transform? previousParent;

    public override float Length { get; set; } = 0.1f;

    protected override void OnEnter()
    {
        if (Actor.FindPropTransform(propSlug) is not { } prop)
            return;
        previousParent = prop.Parent;
        Actor.SetPropNewParent(propSlug, newParent.Find());
    }

    protected override void OnReverseEnter() => Actor.SetPropNewParent(propSlug, previousParent);

    protected override void OnReverse() => OnReverseEnter();
}

/// <summary>Attaches a prop to its slot again, after a <see cref="ChangePropParentClip"/> in this or an earlier line.</summary>
public sealed class ReturnPropClip(string propSlug) : ActorClip<PropHub>
{
    protected override void OnEnter() => Actor.ReturnProp(propSlug);
}
