using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// Lets the camera follow the monster's attacks and rest between them. A model with a <see cref="CameraTrackingHelper"/> moves
/// the point that the camera looks at; for any other the camera itself starts and stops tracking.
/// </summary>
public sealed class EnemyTracking(CameraTrackingHelper? helper, ICameraSource cameras)
{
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

    public void Cleanup() => helper?.Cleanup();
}
