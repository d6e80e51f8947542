namespace MorvaneWorld.Platform;

/// <summary>A component that is created before its content is loaded.</summary>
public interface IAsyncController
{
    /// <summary>
    /// Called when the template is loaded. The controller takes ownership of the link: it creates the copy and releases the link.
    /// </summary>
    void OnInitialized(UnifiedAddressableLink<Template> templateLink);

    void SetCreatedPrefab(SceneObject created);

    void ReleaseLink();
}

/// <summary>Creates a controller at once and activates it when its template is loaded. If that fails, it stays inactive.</summary>
public abstract class AsyncFactory<TInstanceData, TController>(Container container, UnifiedLinkFactory links)
    where TController : Component, IAsyncController
{
    public virtual TController Create(TInstanceData instanceData)
    {
        var holder = new SceneObject(typeof(TController).Name) { ActiveSelf = false };
        var controller = container.AddComponent<TController>(holder);
        controller.Enabled = false;
        holder.ActiveSelf = true;
        var link = links.Create<Template>(controller, GetPrefabPath(instanceData));
        link.LoadAsset(_ => Initialize(instanceData, controller, link));
        return controller;
    }

    protected abstract string GetPrefabPath(TInstanceData instanceData);

    protected virtual void Initialize(TInstanceData instanceData, TController controller, UnifiedAddressableLink<Template> templateLink)
    {
        if (controller.IsDestroyed)
        {
            // The controller never received the link, so it is released here.
            templateLink.ReleaseAsset();
            return;
        }

        controller.OnInitialized(templateLink);
        controller.Enabled = true;
    }
}
