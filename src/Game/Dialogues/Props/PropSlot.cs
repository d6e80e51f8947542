namespace MorvaneWorld.Dialogues;

/// <summary>The props that a bone can hold. They are hidden initially.</summary>
public sealed class PropSlot(params PropReference[] propReferences) : Component
{
    [Inject] private UnifiedLinkFactory links = null!;
    private List<PropProxy> propProxies = [];

    /// <summary>Whether all props have been loaded or have failed.</summary>
    public bool IsReady => propProxies.TrueForAll(proxy => proxy.IsDone);

    public void CreateProps()
    {
        CleanUp();
        propProxies = [.. propReferences.Select(reference => new PropProxy(reference, links))];
        propProxies.ForEach(proxy => proxy.Create(prop =>
        {
            prop.Apply(Transform);
            prop.Toggle(false);
        }));
    }

    public Prop? Find(string slug) => propProxies.Find(proxy => proxy.Slug == slug)?.Prop is { IsDestroyed: false } prop ? prop : null;

    public void CleanUp()
    {
        propProxies.ForEach(proxy => proxy.CleanUp());
        propProxies.Clear();
    }

    protected override void OnDestroyed() => CleanUp();
}
