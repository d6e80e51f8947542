namespace MorvaneWorld.Ar;

/// <summary>Time limits of the floor detection before the player gets help, in seconds.</summary>
/// <param name="MaxDetectionTime">Time without any plane until 3D is offered.</param>
/// <param name="TimeToProblemAfterFirstPlane">Time with a plane that is too small until a tip is shown.</param>
/// <param name="MaxTimeWithPostPlaneProblem">Time from that tip until 3D is offered.</param>
/// <param name="ProblemTipTime">Time for which a tip stays visible after its reason has ended.</param>
public sealed record ArSettings(
    float MaxDetectionTime, float TimeToProblemAfterFirstPlane, float MaxTimeWithPostPlaneProblem, float ProblemTipTime);
