namespace MorvaneWorld.Character;

/// <summary>The parent transforms for the parts of an avatar.</summary>
public sealed record PlayerCustomizationRoots(
    Transform AvatarRoot, Transform ScabbardRoot, Transform SwordRoot, Transform ArmorRoot, Transform HeadRoot);

public sealed record PlayerAvatarReferences(PlayerCustomizationRoots Roots, PlayerSkeletonController SkeletonController);

/// <summary>Poses of the sword per gender: on the back on the map, in the hand on screens.</summary>
public sealed record PlayerCustomizationPositions
{
    public Vector3 ScabbardMalePosition { get; init; }

    public Vector3 ScabbardFemalePosition { get; init; }

    public Vector3 SwordInHandMalePosition { get; init; }

    public Vector3 SwordInHandMaleRotation { get; init; }

    public Vector3 SwordInHandFemalePosition { get; init; }

    public Vector3 SwordInHandFemaleRotation { get; init; }
}

public sealed record PlayerCustomizationSettings(PlayerCustomizationPositions Positions);
