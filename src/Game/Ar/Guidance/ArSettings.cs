namespace MorvaneWorld.Ar;

/// <summary>How long the search for a floor may take before the player gets help. All in seconds.</summary>
/// <param name="MaxDetectionTime">Without any plane, until 3D is offered.</param>
/// <param name="TimeToProblemAfterFirstPlane">With a plane that is too small, until a tip says so.</param>
/// <param name="MaxTimeWithPostPlaneProblem">From that tip until 3D is offered.</param>
/// <param name="ProblemTipTime">How long a tip outlasts its reason.</param>
public sealed record ArSettings(
    float MaxDetectionTime, float TimeToProblemAfterFirstPlane, float MaxTimeWithPostPlaneProblem, float ProblemTipTime);
