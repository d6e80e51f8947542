namespace MorvaneWorld.Character;

/// <summary>References to the parts of the avatar's template.</summary>
public sealed class PlayerParts : Component
{
    public required Animator Animator { get; init; }

    /// <summary>All that is seen of the player; hidden while they use their senses.</summary>
    public required SceneObject RendererObject { get; init; }

    /// <summary>What replaces the avatar meanwhile.</summary>
    public required SceneObject MorvaneSensesIndicator { get; init; }

    public required HorseController HorseController { get; init; }

    /// <summary>The rider: grows and shrinks, and sits on the horse.</summary>
    public required Transform Figure { get; init; }

    /// <summary>The topmost object of the bones.</summary>
    public required Transform Skeleton { get; init; }

    public required SceneObject Cloak { get; init; }

    public required PlayerCustomizationRoots LqRoots { get; init; }

    public required PlayerCustomizationRoots HqRoots { get; init; }

    public required PlayerCustomizationSettings Customization { get; init; }

    public required PlayerRenderCamera RenderCamera { get; init; }
}
