namespace MorvaneWorld.Character;

/// <summary>Where the parts of an avatar hang.</summary>
public sealed record PlayerCustomizationRoots(
    Transform AvatarRoot, Transform ScabbardRoot, Transform SwordRoot, Transform ArmorRoot, Transform HeadRoot);

public sealed record PlayerAvatarReferences(PlayerCustomizationRoots Roots, PlayerSkeletonController SkeletonController);

/// <summary>How swords sit on men and women: on the back on the map, in the hand before a mirror.</summary>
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
