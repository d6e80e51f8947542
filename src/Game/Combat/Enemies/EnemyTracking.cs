using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// Makes the camera follow the monster during attacks. Models with a <see cref="CameraTrackingHelper"/> move the camera's target point; for
/// others, camera tracking is switched on and off.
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
            helper.SimpleMoveTrackingTarget(isIdle: true);
        else
            PauseTrackingAndSavePose();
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
        else
            PauseTrackingToSavedPose();
    }

    /// <summary>The camera follows the falling head.</summary>
    public void OnDeath() => helper?.MoveTrackingTarget(1, DeathWeight, DeathSeconds);

    public void Cleanup() => helper?.Cleanup();

    private void PauseTrackingAndSavePose()
    {
        if (cameras.GetEnviroCamera() is not { } camera)
            return;
        camera.PauseTracking();
        camera.ResetYzRotation(() => savedPose = camera.Transform.LocalRotation);
    }

    private void PauseTrackingToSavedPose()
    {
        if (savedPose is { } pose)
            cameras.GetEnviroCamera()?.RequestPauseTracking(pose);
    }
}
