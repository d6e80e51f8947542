using MorvaneWorld.Enviro;

namespace MorvaneWorld.Investigations;

/// <summary>On the root of an investigation's template.</summary>
public sealed class InvestigationConfig : Component
{
    /// <summary>Its children are the views outside AR, each with an <see cref="InvestigateCameraController"/>.</summary>
    public required MixingCamera MixingCamera { get; init; }

    public required Template InvestigationCanvasPrefab { get; init; }

    public required InvestigationGraph InvestigationGraph { get; init; }

    public required IReadOnlyList<InvestigationAnimationEvent> AnimationsEvents { get; init; }

    public required IReadOnlyList<InvestigationPoint> InvestigationPoints { get; init; }

    /// <summary>Holds all that is examined. In AR its point <see cref="SetCenter"/> comes to lie on the root.</summary>
    public required Transform Set { get; init; }

    public Vector3 SetCenter { get; init; }

    /// <summary>Metres in front of the camera.</summary>
    public float InARDistance { get; init; } = 3;

    /// <summary>No hint shows how to look around.</summary>
    public bool DisableTutorial { get; init; }

    public required Transform ShadowTargetTransform { get; init; }

    public float ShadowProjectorSize { get; init; } = 3;

    public float ShadowProjectorDistance { get; init; } = 5;

    public float EstimatedBrightness { get; init; } = 0.2f;

    /// <summary>Set once the background has made the shadow.</summary>
    public ShadowProjector? DrawTargetObject { get; set; }
}

/// <summary>On each view.</summary>
public sealed class InvestigateCameraController : Component
{
    /// <summary>Whether a swipe may stop here.</summary>
    public bool Active { get; set; } = true;
}

public sealed class InvestigationCanvasReferenceKeeper : Component
{
    public const string IsShown = "IsShown";

    public required Button EndButton { get; init; }

    public required SceneObject OnboardingHelper { get; init; }

    public required Animator CanvasAnimator { get; init; }

    protected override void OnStarted() => CanvasAnimator.SetBool(IsShown, true);
}
