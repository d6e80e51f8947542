/*
 * Loads one effect and passes triggers, visibility and ticks on to it. The constructor requests
 * the template at once. Until its copy exists, SetTrigger stores the triggers and Tick does
 * nothing; the callback then delivers what was stored.
 */
namespace MorvaneWorld.Enviro;

/// <summary>An effect in use: its users, and the triggers that were set while it was loading.</summary>
internal sealed class ScreenSpaceFXReference
{
    private readonly UnifiedAddressableLink<Template> link;
    private readonly Stack<int> pendingTriggers = new();
    private ScreenSpaceFXInstance? instance;

    public ScreenSpaceFXReference(UnifiedAddressableLink<Template> link)
    {
        this.link = link;
        link.LoadAsset(template =>
        {
            instance = template.Copy().Require<ScreenSpaceFXInstance>();
            while (pendingTriggers.TryPop(out var trigger))
                SetTrigger(trigger);
        });
    }

    public HashSet<object> Users { get; } = new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// While loading, both sides are null and the comparison gives false, so an effect cannot
    /// expire before it exists.
    /// </summary>
    public bool IsOver => instance?.ElapsedTime >= instance?.Lifetime;

    public void SetTrigger(int trigger)
    {
        if (instance is null)
            pendingTriggers.Push(trigger);
        else
            instance.Animator.SetTrigger(trigger);
    }

    public void Tick(bool isShown)
    {
        if (instance is null)
            return;
        instance.Canvas.Enabled = isShown;
        // Time passes only while shown: an effect with a lifetime of 3 seconds that is hidden
        // after 1 still has 2 left.
        if (isShown)
            instance.Tick();
    }

    public void Despawn()
    {
        instance?.Object.Destroy();
        link.ReleaseAsset();
    }
}
