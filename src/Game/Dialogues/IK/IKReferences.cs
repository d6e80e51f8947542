namespace MorvaneWorld.Dialogues;

/// <summary>The IK targets of a character and their original parents. Changing the parent of a target keeps its world pose.</summary>
public sealed class IKReferences(params Transform[] targets) : Component
{
    public const string Torso = "Torso";

    private readonly Transform[] homes = [.. targets.Select(target => target.Parent!)];

    /// <summary>Returns the name of the target of a hand or foot.</summary>
    public static string TargetOf(Limb limb) => limb.ToString();

    /// <summary>Returns the name of the goal towards which the elbow or knee bends.</summary>
    public static string GoalOf(Limb limb) => limb.ToString().Replace("Hand", "Forearm").Replace("Foot", "Shin");

    public Transform? Get(string childName) => Array.Find(targets, target => target.Object.Name == childName);

    /// <summary>Attaches a target to its original parent. Ignores other objects.</summary>
    public void Attach(Transform? child)
    {
        if (HomeOf(child) is { } home)
            child!.SetParent(home);
    }

    public void Attach(string childName) => Attach(Get(childName));

    /// <summary>Attaches a target to another part of the same character.</summary>
    public void Attach(string childName, string targetName)
    {
        if (Get(childName) is { } child && child.Root.Object.Find(targetName) is { } target)
            child.SetParent(target.Transform);
    }

    /// <summary>Attaches a target to the parent of its original parent.</summary>
    public void Detach(string childName)
    {
        if (Get(childName) is { } child)
            child.SetParent(HomeOf(child)!.Parent);
    }

    private Transform? HomeOf(Transform? child) => Array.IndexOf(targets, child) is >= 0 and var index ? homes[index] : null;
}
