namespace MorvaneWorld.Enviro;

/// <summary>Placed on an actor whose shadow is cast by one part instead of the whole model.</summary>
public sealed class CustomShadowProjectorTarget(Transform target) : Component
{
    public Transform Target => target;
}

/// <summary>Placed on an actor with a companion that also casts a shadow.</summary>
public sealed class ShadowCompanion(Transform other) : Component
{
    public Transform Other => other;
}

/// <summary>
/// The ground shadow of the current actor. Visible while this object is active. The forward axis is the light's direction.
/// </summary>
/// <param name="castShadow">
/// Draws an actor's flat shadow on the scene's ground, which fades at a distance in metres. Without an actor, it removes the shadow.
/// </param>
public sealed class ShadowProjector(Action<Transform?, float> castShadow) : Component
{
    private Transform? target;
    private float size;

    public void SetShadowProjectorTarget(Transform actor, Transform? sun, float shadowSize, float distance)
    {
        size = shadowSize;
        target = actor.Object.GetComponent<CustomShadowProjectorTarget>()?.Target ?? actor;
        if (sun is not null)
            Transform.Rotation = sun.Rotation;
        Transform.Position = actor.Position - Transform.Forward * distance;
        Object.ActiveSelf = true;
        RefreshShadow();
    }

    public void ResetShadows()
    {
        target = null;
        Object.ActiveSelf = false;
    }

    /// <summary>Updates the list of the actor's renderers.</summary>
    public void RefreshShadow()
    {
        castShadow(null, size);
        if (Object.ActiveInHierarchy && target is { Object.IsDestroyed: false })
            castShadow(target, size);
    }

    protected override void OnEnabled() => RefreshShadow();

    protected override void OnDisabled() => castShadow(null, size);
}
