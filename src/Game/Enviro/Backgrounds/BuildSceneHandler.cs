using MorvaneWorld.Platform;

namespace MorvaneWorld.Enviro;

/// <summary>Loads one scene at a time by its address.</summary>
public interface ISceneHandler
{
    /// <param name="onBackgroundLoaded">Gets the scene's root, or null when the load failed. Never called after an unload.</param>
    void LoadBackground(string scenePath, Action<SceneObject?> onBackgroundLoaded);

    void UnloadCurrentBackground(Action onBackgroundUnloaded);
}

/// <summary>A background's address leads to a template; its copy is the scene.</summary>
public sealed class BuildSceneHandler(UnifiedLinkFactory links, Container container) : ISceneHandler
{
    private UnifiedAddressableLink<Template>? link;
    private SceneObject? root;

    public void LoadBackground(string scenePath, Action<SceneObject?> onBackgroundLoaded)
    {
        Release();
        var loading = link = links.Create<Template>(this, scenePath);
        loading.LoadAsset(
            template =>
            {
                Guard.Run(() => root = template.Copy(container: container), $"building \"{scenePath}\"");
                onBackgroundLoaded(root);
            },
            onFailed: () => onBackgroundLoaded(null));
    }

    public void UnloadCurrentBackground(Action onBackgroundUnloaded)
    {
        Release();
        onBackgroundUnloaded();
    }

    private void Release()
    {
        // Off at once: the scene restores the picture's light and camera before the map takes them over.
        root?.ActiveSelf = false;
        root?.Destroy();
        link?.ReleaseAsset();
        (root, link) = (null, null);
    }
}
