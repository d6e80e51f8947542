using MorvaneWorld.Enviro;

namespace MorvaneWorld.Investigations;

/// <summary>The settings of an investigation's template. Belongs on its root.</summary>
public sealed class InvestigationConfig : Component
{
    /// <summary>Its children are the cameras outside AR, each with an <see cref="InvestigateCameraController"/>.</summary>
    public required MixingCamera MixingCamera { get; init; }

    public required Template InvestigationCanvasPrefab { get; init; }

    public required InvestigationGraph InvestigationGraph { get; init; }

    public required IReadOnlyList<InvestigationAnimationEvent> AnimationsEvents { get; init; }

    public required IReadOnlyList<InvestigationPoint> InvestigationPoints { get; init; }

    /// <summary>The parent of all objects of the scene. In AR, its point <see cref="SetCenter"/> is placed at the root.</summary>
    public required Transform Set { get; init; }

    public Vector3 SetCenter { get; init; }

    /// <summary>The distance from the camera in metres.</summary>
    public float InARDistance { get; init; } = 3;

    /// <summary>Whether to omit the hint that explains how to look around.</summary>
    public bool DisableTutorial { get; init; }

    public required Transform ShadowTargetTransform { get; init; }

    public float ShadowProjectorSize { get; init; } = 3;

    public float ShadowProjectorDistance { get; init; } = 5;

    public float EstimatedBrightness { get; init; } = 0.2f;

    /// <summary>Set when the background has created the shadow.</summary>
    public ShadowProjector? DrawTargetObject { get; set; }
}

/// <summary>A camera of the 3D view.</summary>
public sealed class InvestigateCameraController : Component
{
    /// <summary>Whether the player can select this camera.</summary>
    public bool Active { get; set; } = true;
}

public sealed class InvestigationCanvasReferenceKeeper : Component
{
    public const string IsShown = "IsShown";

    public required Button EndButton { get; init; }

    public required SceneObject OnboardingHelper { get; init; }

    public required Animator CanvasAnimator { get; init; }

    protected override void OnStarted() => CanvasAnimator.SetBool(AnimatorHashes.IsShown, true);
}
