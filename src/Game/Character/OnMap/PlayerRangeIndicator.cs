/*
 * Scales a ring on the ground in proportion to the interaction distance. Construct takes the
 * ring's own scale as the reference and subscribes to the distance provider, whose event calls
 * SetRange with each new distance.
 */
namespace MorvaneWorld.Character;

/// <summary>The ring on the ground that shows the interaction distance.</summary>
public sealed class PlayerRangeIndicator : Component
{
    private Vector3 originalScale = Vector3.One;

    /// <summary>The range that the ring shows at its original scale.</summary>
    public float RangeToScale { get; init; } = 67.5f;

    public float Range { get; private set; }

    private void Construct(IInteractionDistanceProvider provider)
    {
        originalScale = Transform.LocalScale;
        if (Range == 0)
            Range = RangeToScale;
        provider.OnInteractionDistanceChanged += SetRange;
        Rescale();
    }

    public void SetRange(float range)
    {
        Range = range;
        // The provider's event can still arrive after the ring is destroyed; then only the number
        // is stored.
        if (!Object.IsDestroyed)
            Rescale();
    }

    public void SetParent(Transform parent)
    {
        Transform.SetParent(parent, keepWorldPose: false);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        Rescale();
    }

    public void Toggle(bool isEnabled) => Object.ActiveSelf = isEnabled;

    /// <summary>
    /// Starts from the original scale, so repeated calls don't add up. With RangeToScale at 67.5, a
    /// range of 135 doubles the ring.
    /// </summary>
    private void Rescale() => Transform.LocalScale = originalScale * (Range / RangeToScale);
}
