using MorvaneWorld.Platform;

namespace MorvaneWorld.Dialogues;

/// <summary>The props that a bone can hold. They are hidden initially.</summary>
public sealed class PropSlot(params PropReference[] propReferences) : Component
{
    [Inject] private UnifiedLinkFactory links = null!;
    private List<PropProxy> proxies = [];

    /// <summary>Whether all props have been loaded or have failed.</summary>
    public bool IsReady => proxies.TrueForAll(proxy => proxy.IsDone);

    public void CreateProps()
    {
        CleanUp();
        proxies = [.. propReferences.Select(reference => new PropProxy(reference, links))];
        proxies.ForEach(proxy => proxy.Create(prop =>
        {
            prop.Apply(Transform);
            prop.Toggle(false);
        }));
    }

    public Prop? Find(string slug) => proxies.Find(proxy => proxy.Slug == slug)?.Prop is { IsDestroyed: false } prop ? prop : null;

    public void CleanUp()
    {
        proxies.ForEach(proxy => proxy.CleanUp());
        proxies.Clear();
    }

    protected override void OnDestroyed() => CleanUp();
}
