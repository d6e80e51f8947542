namespace MorvaneWorld.Dialogues;

/// <summary>Knows a character's IK targets, and the parent that each has at first: its home. Re-parenting keeps world poses.</summary>
public sealed class IKReferences(params Transform[] targets) : Component
{
    public const string Torso = "Torso";

    private readonly Transform[] homes = [.. targets.Select(target => target.Parent!)];

    /// <summary>The target of a hand or a foot.</summary>
    public static string TargetOf(Limb limb) => limb.ToString();

    /// <summary>What its elbow or knee bends towards.</summary>
    public static string GoalOf(Limb limb) => limb.ToString().Replace("Hand", "Forearm").Replace("Foot", "Shin");

    public Transform? Get(string childName) => Array.Find(targets, target => target.Object.Name == childName);

    /// <summary>Back home; anything that is no target is left alone.</summary>
    public void Attach(Transform? child)
    {
        if (HomeOf(child) is { } home)
            child!.SetParent(home);
    }

    public void Attach(string childName) => Attach(Get(childName));

    /// <summary>To a part of the target's own hierarchy.</summary>
    public void Attach(string childName, string targetName)
    {
        if (Get(childName) is { } child && child.Root.Object.Find(targetName) is { } target)
            child.SetParent(target.Transform);
    }

    /// <summary>One level above its home.</summary>
    public void Detach(string childName)
    {
        if (Get(childName) is { } child)
            child.SetParent(HomeOf(child)!.Parent);
    }

    private Transform? HomeOf(Transform? child) => Array.IndexOf(targets, child) is >= 0 and var index ? homes[index] : null;
}
