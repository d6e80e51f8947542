namespace MorvaneWorld.Ui;

/// <summary>Loads a large, rarely used part of the user interface on demand, and unloads it some time after its last use.</summary>
public class GUIObjectLoader : ITickable
{
    private readonly GuiSettings settings;
    private readonly Container container;
    private readonly TemplateLink objectLink;
    private readonly bool hasAddress;
    private Transform? parent;
    private int ticks;
    private bool shouldClose;

    public GUIObjectLoader(GuiSettings settings, Container container, UnifiedLinkFactory links, string prefabAddress)
    {
        this.settings = settings;
        this.container = container;
        hasAddress = prefabAddress.Length > 0;
        objectLink = new TemplateLink(links, this, prefabAddress);
    }

    /// <summary>Null unless it is loaded.</summary>
    public SceneObject? GUIObject { get; private set; }

    public SceneObject? GetObject() => GUIObject;

    /// <summary>Calls back when the object is below the parent. Further calls while it is loading are ignored.</summary>
    public void LoadObject(Action? onLoaded, Transform? newParent)
    {
        parent = newParent;
        ToggleUnloadTimer(false);
        if (GUIObject is { IsDestroyed: false })
            onLoaded?.Invoke();
        else if (!objectLink.IsLoading && hasAddress)
            objectLink.Load(template => OnObjectLoaded(template, onLoaded), () => { });
    }

    /// <summary>Releases the object, or cancels its loading.</summary>
    public void UnloadObject()
    {
        if (objectLink.IsLoading)
            objectLink.Release();
        else if (GUIObject is not null && !shouldClose)
            ToggleUnloadTimer(true);
    }

    public void ToggleUnloadTimer(bool close)
    {
        ticks = 0;
        shouldClose = close;
    }

    public virtual void Tick()
    {
        if (shouldClose && ++ticks >= settings.WindowUnloadDelay)
            Unload();
    }

    protected virtual void OnObjectLoaded(Template template, Action? onLoaded)
    {
        GUIObject = template.Copy(parent, container);
        if (parent is not null && GUIObject.Transform is RectTransform rect)
            rect.Stretch();
        onLoaded?.Invoke();
    }

    private void Unload()
    {
        ToggleUnloadTimer(false);
        GUIObject?.Destroy();
        GUIObject = null;
        objectLink.Release();
    }
}

public static class GUIObjectLoaderBinding
{
    /// <summary>Binds a loader under an id.</summary>
    public static void BindGUIObjectLoader(this Container container, string id, string address) =>
        container.Bind<GUIObjectLoader>().As<GUIObjectLoader>(id).As<ITickable>().With(address);
}
