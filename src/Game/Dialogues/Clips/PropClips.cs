using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Shows a prop while the time is inside the clip.</summary>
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

/// <summary>Shows or hides a prop for good.</summary>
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

/// <summary>A bone or any other part of an object in the scene.</summary>
/// <param name="DynamicallySpawned">The object is a copy of a template, so its name ends in "(Clone)".</param>
public sealed record NewParentData(string RootName, string BoneName, bool DynamicallySpawned = true)
{
    public Transform? Find()
    {
        var name = DynamicallySpawned && !RootName.Contains("Clone", StringComparison.Ordinal) ? RootName + "(Clone)" : RootName;
        var scene = Host.Current.Scenes.AllObjects();
        // The root's own part first: two people have the same bones.
        return scene.FirstOrDefault(one => one.Name == name) is { } root
            ? (root.Find(BoneName) ?? scene.FirstOrDefault(one => one.Name == BoneName))?.Transform
            : null;
    }
}

/// <summary>Hands a prop to another parent, where it is; to none when that is not found.</summary>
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
