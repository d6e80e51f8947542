using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Enlarges a figure that is far from the camera, so that it can still be recognised, and reduces one that is much nearer to the camera than
/// the avatar, and would cover the map.
/// </summary>
public sealed class FigureScale(Transform camera, Transform avatar, SignalBus signalBus) : Component
{
    /// <summary>Distance in metres up to which figures keep their size. More than that of anything in range at the initial zoom.</summary>
    private const float FullSizeDistance = 260;

    /// <summary>0 would be the natural perspective; with 1, a figure would have the same size in the picture at every distance.</summary>
    private const float Compensation = 0.6f;

    private const float MaxFactor = 1.6f;

    /// <summary>Distance below which figures are reduced, as a part of the avatar's distance.</summary>
    private const float NearPart = 0.9f;

    /// <summary>With 1, figures would keep the size in the picture that they have at the limit. More makes nearer ones smaller.</summary>
    private const float Reduction = 1.5f;

    /// <summary>Largest change in a second, for example when a close-up begins or ends.</summary>
    private const float ReductionSpeed = 1.5f;

    private Vector3 size;
    private float enlarged = 1;
    private float? reduced;
    private bool isCloseUp;

    /// <summary>How many times larger the figure is when it is not reduced. It grows to that size in a close-up.</summary>
    public float Growth => 1 / (reduced ?? 1);

    public static float FactorAt(float distance) =>
        Math.Clamp(MathF.Pow(distance / FullSizeDistance, Compensation), 1, MaxFactor);

    protected override void OnCreated()
    {
        size = Transform.LocalScale;
        Own(signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(change => isCloseUp = change.IsEnabled));
    }

    protected override void OnUpdate()
    {
        var distance = Vector3.Distance(camera.Position, Transform.Position);
        // The camera of a preparation is placed by the full size, which must not change then.
        if (!isCloseUp)
            enlarged = FactorAt(distance);
        var target = isCloseUp ? 1 : ReductionAt(distance / Vector3.Distance(camera.Position, avatar.Position));
        var step = ReductionSpeed * Host.Current.Clock.FrameTime;
        var factor = reduced is { } before ? Math.Clamp(target, before - step, before + step) : target;
        reduced = factor;
        Transform.LocalScale = size * (enlarged * factor);
    }

    /// <param name="part">The figure's distance from the camera, as a part of the avatar's distance.</param>
    private static float ReductionAt(float part) => MathF.Pow(Math.Clamp(part / NearPart, 0, 1), Reduction);
}
