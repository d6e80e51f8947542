namespace MorvaneWorld.Platform;

/// <summary>A component that is created before its content is loaded.</summary>
public interface IAsyncController
{
    /// <summary>The template is there. The link is the controller's from now on: it makes the copy, and releases it.</summary>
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
            // It never got the link, so nobody else could give it back.
            templateLink.ReleaseAsset();
            return;
        }

        controller.OnInitialized(templateLink);
        controller.Enabled = true;
    }
}
