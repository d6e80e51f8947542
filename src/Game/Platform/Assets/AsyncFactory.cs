namespace MorvaneWorld.Platform;

/// <summary>A component that exists before what it shows has been loaded.</summary>
public interface IAsyncController
{
    /// <summary>The template is there. The link is the controller's from now on: it makes the copy, and releases it.</summary>
    void OnInitialized(UnifiedAddressableLink<Template> templateLink);

    void SetCreatedPrefab(SceneObject created);

    void ReleaseLink();
}

/// <summary>Makes a controller at once, and wakes it when its template has come. Without one it sleeps for good.</summary>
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
