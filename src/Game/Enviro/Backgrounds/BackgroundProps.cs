using MorvaneWorld.Encounter;

namespace MorvaneWorld.Enviro;

/// <summary>Objects that a graph has added to the background.</summary>
internal sealed class BackgroundProps(UnifiedLinkFactory links, SignalBus signalBus)
{
    private readonly List<UnifiedAddressableLink<Template>> propLinks = [];
    private readonly List<(SceneObject Object, FxControllerRunner Effects)> props = [];

    public void Spawn(string address)
    {
        // A new owner per link: an owner can hold an address only once, but a prop can be spawned repeatedly.
        var link = links.Create<Template>(new object(), address);
        propLinks.Add(link);
        link.LoadAsset(template =>
        {
            var prop = template.Copy();
            props.Add((prop, new FxControllerRunner(prop, signalBus)));
        });
    }

    /// <param name="attach">Whether the props are attached to the actor, and included in its shadow.</param>
    public void MoveTo(Transform actor, bool attach)
    {
        foreach (var (prop, _) in props.Where(prop => !prop.Object.IsDestroyed))
        {
            prop.Transform.Position = actor.Position;
            if (attach)
                prop.Transform.SetParent(actor);
        }
    }

    public void Clear()
    {
        foreach (var (prop, effects) in props)
        {
            effects.Cleanup();
            prop.Destroy();
        }

        propLinks.ForEach(link => link.ReleaseAsset());
        props.Clear();
        propLinks.Clear();
    }
}
