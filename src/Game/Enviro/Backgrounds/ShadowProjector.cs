namespace MorvaneWorld.Enviro;

/// <summary>On an actor whose shadow is cast by one of its parts instead of the whole model.</summary>
public sealed class CustomShadowProjectorTarget(Transform target) : Component
{
    public Transform Target => target;
}

/// <summary>On an actor who does not stand alone: the other one casts a shadow, too.</summary>
public sealed class ShadowCompanion(Transform other) : Component
{
    public Transform Other => other;
}

/// <summary>The ground shadow of the current actor. It shows while this object is active; the light runs along its forward axis.</summary>
/// <param name="castShadow">Draws the flat shadow of an actor on the scene's ground, or of nobody.</param>
public sealed class ShadowProjector(Action<Transform?> castShadow) : Component
{
    private Transform? target;

    public void Follow(Transform actor, Transform? sun, float distance)
    {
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

    /// <summary>Collects the actor's renderers again.</summary>
    public void RefreshShadow()
    {
        castShadow(null);
        if (Object.ActiveInHierarchy && target is { Object.IsDestroyed: false })
            castShadow(target);
    }

    protected override void OnEnabled() => RefreshShadow();

    protected override void OnDisabled() => castShadow(null);
}
