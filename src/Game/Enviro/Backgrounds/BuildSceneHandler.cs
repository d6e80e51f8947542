namespace MorvaneWorld.Enviro;

/// <summary>Loads one scene at a time, by address.</summary>
public interface ISceneHandler
{
    /// <param name="onBackgroundLoaded">Receives the scene's root, or null if loading failed. Not called after unloading.</param>
    void LoadBackground(string scenePath, Action<SceneObject?> onBackgroundLoaded);

    void UnloadCurrentBackground(Action onBackgroundUnloaded);
}

/// <summary>Loads backgrounds from templates. A copy of the template is the scene.</summary>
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
        // Deactivated immediately, so that the scene restores light and camera settings before the map changes them.
        root?.ActiveSelf = false;
        root?.Destroy();
        link?.ReleaseAsset();
        root = null;
        link = null;
    }
}
