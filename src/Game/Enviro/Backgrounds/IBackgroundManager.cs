namespace MorvaneWorld.Enviro;

/// <summary>Loads and owns the background scene of an encounter. Operations have no effect while no scene is loaded.</summary>
public interface IBackgroundManager
{
    BackgroundState? CurrentBackground { get; }

    /// <summary>Fires <see cref="BackgroundLoaded"/> or <see cref="BackgroundLoadFailed"/> when done.</summary>
    void LoadBackground(string sceneName, BackgroundLoadParams? loadParams);

    /// <summary>Unloads the background or cancels loading. The callback is always called.</summary>
    void UnloadCurrentBackground(Action? onBackgroundUnloaded);

    void ToggleLight(bool enabled);

    /// <summary>
    /// Fades the scene and its weather, but not the actors, in game time. The callback is called unless another fade replaces this one.
    /// </summary>
    void FadeToBlack(Color fadeColor, Color particleFadeColor, float fadeDuration, Action completeEffect);

    /// <summary>Returns the scene for a location's biomes, or the default scene without biomes.</summary>
    string GetBackgroundForBiomes(IEnumerable<int>? biomeIds);

    void SpawnProp(string propPath);

    void ClearProps();

    void SetDetailsActive(bool active);
}
