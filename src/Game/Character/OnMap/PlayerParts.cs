namespace MorvaneWorld.Character;

/// <summary>References to the parts of the avatar's template.</summary>
public sealed class PlayerParts : Component
{
    public required Animator Animator { get; init; }

    /// <summary>The visible parts of the avatar. Hidden in senses mode.</summary>
    public required SceneObject RendererObject { get; init; }

    /// <summary>Shown in place of the avatar in senses mode.</summary>
    public required SceneObject MorvaneSensesIndicator { get; init; }

    public required HorseController HorseController { get; init; }

    /// <summary>The rider. Scaled when the player mounts.</summary>
    public required Transform Figure { get; init; }

    /// <summary>The root bone.</summary>
    public required Transform Skeleton { get; init; }

    public required SceneObject Cloak { get; init; }

    public required PlayerCustomizationRoots LqRoots { get; init; }

    public required PlayerCustomizationRoots HqRoots { get; init; }

    public required PlayerCustomizationSettings Customization { get; init; }

    public required PlayerRenderCamera RenderCamera { get; init; }
}
