namespace MorvaneWorld.Character;

/// <summary>
/// The skeleton and animator that both copies of the player share. Parts are bound to bones by name, and may add bones and animations.
/// </summary>
public sealed class PlayerSkeletonController
{
    private const string PlayerBaseKeyword = "Base";
    private const string PlayerArmorKeyword = "Armor";
    private const string PlayerHeadKeyword = "Head";

    private static readonly (string Word, Func<PlayerBodyPart, Clip?> Override)[] ClipNames =
    [
        ("Idle", part => part.IdleOverride),
        ("Walking", part => part.WalkOverride),
        ("Run", part => part.RunOverride),
        ("Sprint", part => part.SprintOverride),
        ("StandUp", part => part.StandUpOverride),
        ("Customization", part => part.CustomizationOverride),
    ];

    private readonly Animator animator;
    private readonly Transform root;
    private readonly HashSet<string> ownBones;
    private int currentArmorLayerId = -1;
    private int currentHeadLayerId = -1;
    private int currentHeadTypeId = -1;

    public PlayerSkeletonController([Id(PlayerIds.Animator)] Animator animator, [Id(PlayerSkeletonIds.SKELETON)] Transform root)
    {
        this.animator = animator;
        this.root = root;
        ownBones = [.. root.Object.SelfAndDescendants(includeInactive: true).Select(bone => bone.Name)];
    }

    /// <summary>Replaces the animator's clips by those of a gender. Keys are the names of the replaced clips.</summary>
    public void ApplyAnimatorOverride(IReadOnlyDictionary<string, Clip> overrideSet)
    {
        foreach (var (clip, _) in animator.Overrides.ToArray())
        {
            if (overrideSet.TryGetValue(clip.Name, out var replacement))
                animator.Override(clip, replacement);
        }
    }

    /// <summary>Applies the animation layer and the clips of a newly equipped part.</summary>
    public void ApplyBodyPart(PlayerBodyPart bodyPart)
    {
        var layer = bodyPart.LayerName.Length == 0 ? 0 : animator.GetLayerIndex(bodyPart.LayerName);
        var keyword = PlayerBaseKeyword;
        switch (bodyPart)
        {
            case PlayerArmor:
                keyword = PlayerArmorKeyword;
                animator.SetLayerWeight(currentArmorLayerId, 0);
                currentArmorLayerId = layer;
                break;
            case PlayerHead head:
                keyword = PlayerHeadKeyword;
                animator.SetLayerWeight(currentHeadLayerId, 0);
                currentHeadLayerId = layer;
                currentHeadTypeId = head.TypeId;
                break;
        }

        MatchClothesToHead();
        foreach (var (clip, _) in animator.Overrides.ToArray())
        {
            if (clip.Name.Contains(keyword, StringComparison.Ordinal))
                animator.Override(clip, FindOverride(bodyPart, clip.Name));
        }

        animator.SetLayerWeight(layer, 1);
    }

    /// <summary>Binds a mesh to the bones with the same names. Bones that only the mesh has are created in its rest pose.</summary>
    public void AssignToSkeleton(SkinnedMeshRenderer renderer)
    {
        if (renderer.Mesh is not { } mesh)
            return;
        renderer.Bind(mesh, root);
        for (var i = 0; i < mesh.Bones.Length; i++)
        {
            // Such a bone may still be placed for the previously equipped part.
            if (!ownBones.Contains(mesh.Bones[i].Name))
                renderer.ResetToRestPose(i);
        }

        animator.FindNewParts();
    }

    public void DisableHead() => animator.SetLayerWeight(currentHeadLayerId, 0);

    public void DisableArmor() => animator.SetLayerWeight(currentArmorLayerId, 0);

    /// <summary>Restores the layer weights, which an animator loses while it is inactive.</summary>
    public void RefreshBodyParts()
    {
        foreach (var layer in (int[])[currentArmorLayerId, currentHeadLayerId])
        {
            if (layer > 0)
                animator.SetLayerWeight(layer, 1);
        }
    }

    private static Clip? FindOverride(PlayerBodyPart part, string clipName)
    {
        foreach (var (word, find) in ClipNames)
        {
            if (clipName.Contains(word, StringComparison.Ordinal) && find(part) is { } replacement)
                return replacement;
        }

        return null;
    }

    private void MatchClothesToHead()
    {
        if (currentHeadTypeId < 0)
            return;
        foreach (var armor in animator.Object.GetComponentsInChildren<PlayerArmor>(includeInactive: true))
        {
            if (armor.Materials.FirstOrDefault(material => material.TypeId == currentHeadTypeId) is { } match)
                match.Renderer.Material.SetTextureOffset("_Diffuse", match.TargetOffset);
        }
    }
}

public static class PlayerSkeletonIds
{
    public const string SKELETON = "PlayerSkeleton";
}
