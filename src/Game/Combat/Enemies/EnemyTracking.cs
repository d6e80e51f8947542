using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// Lets the camera follow the monster's attacks and rest between them. A model with a <see cref="CameraTrackingHelper"/> moves
/// the point that the camera looks at; for any other the camera itself starts and stops tracking.
/// </summary>
public sealed class EnemyTracking(CameraTrackingHelper? helper, ICameraSource cameras)
{
    private const float DeathWeight = 0.45f;
    private const float DeathSeconds = 1.2f;

    private Quaternion? savedPose;

    public void OnEngage() => cameras.GetEnviroCamera()?.ResumeTracking();

    public void OnEngageEnded()
    {
        if (helper is not null)
        {
            helper.SimpleMoveTrackingTarget(isIdle: true);
        }
        else if (cameras.GetEnviroCamera() is { } camera)
        {
            camera.PauseTracking();
            camera.ResetYzRotation(() => savedPose = camera.Transform.LocalRotation);
        }
    }

    public void OnAttack()
    {
        if (helper is not null)
            helper.SimpleMoveTrackingTarget(isIdle: false);
        else
            cameras.GetEnviroCamera()?.SmoothResumeTracking();
    }

    public void OnAttackEnded()
    {
        if (helper is not null)
            helper.SimpleMoveTrackingTarget(isIdle: true);
        else if (savedPose is { } pose)
            cameras.GetEnviroCamera()?.RequestPauseTracking(pose);
    }

    /// <summary>The view sinks after the falling head.</summary>
    public void OnDeath() => helper?.MoveTrackingTarget(1, DeathWeight, DeathSeconds);

    public void Cleanup() => helper?.Cleanup();
}
