namespace MorvaneWorld.Poi;

/// <summary>An arrow around the avatar that points to a target. It fades out near the target.</summary>
public sealed class TargetCompass : Component, IPooled<CreateTargetCompassSignal>
{
    /// <summary>Squared distance within which the arrow is invisible.</summary>
    private const float FadeOffset = 1000;

    /// <summary>Distance in metres over which the arrow fades out near the target.</summary>
    public float StartFadeDistance { get; init; } = 100;

    /// <summary>Rotated so that its forward axis points to the target.</summary>
    public required Transform Compass { get; init; }

    public required Renderer Renderer { get; init; }

    /// <summary>Needs the trigger "Pulse".</summary>
    public required Animator Animator { get; init; }

    public string Identifier { get; private set; } = "";

    public Transform? Target { get; private set; }

    public bool IsVisible => Compass.Object.ActiveSelf;

    /// <summary>Called when the target's object was destroyed.</summary>
    public Action<TargetCompass>? TargetLost { get; set; }

    public void OnSpawned(CreateTargetCompassSignal values, IPool pool)
    {
        (Identifier, Target) = values;
        Object.Name = $"TargetCompass>{Target.Object.Name}";
        ToggleVisibility(true);
    }

    public void OnDespawned()
    {
        Identifier = "";
        Target = null;
        TargetLost = null;
    }

    public void ToggleVisibility(bool isVisible) => Compass.Object.ActiveSelf = isVisible;

    public void PlayCompassAnimation() => Animator.SetTrigger(AnimatorHashes.Pulse);

    protected override void OnLateUpdate()
    {
        if (Target is { Object.IsDestroyed: true })
            TargetLost?.Invoke(this);
        if (Target is null || !IsVisible)
            return;
        var way = Target.Position - Compass.Position;
        var alpha = Math.Clamp((way.LengthSquared() - FadeOffset) / (StartFadeDistance * StartFadeDistance), 0, 1);
        Renderer.Material.Color = Renderer.Material.Color.WithAlpha(alpha);
        Compass.LookAt(Compass.Position + way.Flat());
    }
}
