namespace MorvaneWorld.Enviro;

/// <summary>Loads the scene of an encounter and owns what belongs to it. Without a loaded scene its operations do nothing.</summary>
public interface IBackgroundManager
{
    BackgroundState? CurrentBackground { get; }

    /// <summary>Answers with <see cref="BackgroundLoaded"/> or <see cref="BackgroundLoadFailed"/>.</summary>
    void LoadBackground(string sceneName, BackgroundLoadParams? loadParams);

    /// <summary>Also cancels a load. Always calls back.</summary>
    void UnloadCurrentBackground(Action? onBackgroundUnloaded);

    void ToggleLight(bool enabled);

    /// <summary>Fades the scene and its weather, not the actors, in game time. Always calls back, unless a newer fade replaces it.</summary>
    void FadeToBlack(Color fadeColor, Color particleFadeColor, float fadeDuration, Action completeEffect);

    /// <summary>The scene for a place on the map; the default one without biomes.</summary>
    string GetBackgroundForBiomes(IEnumerable<int>? biomeIds);

    void SpawnProp(string propPath);

    void ClearProps();

    void SetDetailsActive(bool active);
}
