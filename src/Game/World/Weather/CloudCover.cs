/*
 * Fades cloud layers by moving the density in their materials over time. FadeIn starts one Fade
 * for each layer and a further routine that waits until these are over and then hides the layers
 * through ToggleClouds. Each CloudSet holds its own running fade, while the component holds the
 * pending hide, so either can be replaced alone.
 */
using System.Collections;

namespace MorvaneWorld.World;

/// <summary>A layer of clouds over the map, and its density on the normal map and in senses mode.</summary>
public sealed class CloudSet(Renderer renderer, float mapDensity, float morvaneSensesDensity)
{
    public Renderer Renderer { get; } = renderer;

    public float MapDensity { get; } = mapDensity;

    public float MorvaneSensesDensity { get; } = morvaneSensesDensity;

    public Routine? CurrentFade { get; set; }
}

/// <summary>The clouds between the map and a high camera.</summary>
public sealed class CloudCover(params IReadOnlyList<CloudSet> clouds) : Component
{
    private const float AfterFade = 0.25f;

    private Routine? fadeIn;

    public float FadeDuration { get; init; } = 2;

    public void ToggleClouds(bool enabled)
    {
        // A pending hide would otherwise switch the clouds off again shortly after a caller has
        // enabled them.
        fadeIn?.Stop();
        fadeIn = null;
        foreach (var cloud in clouds)
            cloud.Renderer.Object.ActiveSelf = enabled;
    }

    public void SwapMaterial(int index, Material material)
    {
        if (index >= 0 && index < clouds.Count)
            clouds[index].Renderer.SharedMaterial = material;
    }

    public void Fade(CloudSet cloud, float start, float target)
    {
        // Two fades of one layer would write different densities in the same frame.
        cloud.CurrentFade?.Stop();
        cloud.CurrentFade = StartRoutine(FadeSteps(cloud, start, target));
    }

    /// <summary>Fades to the density of the map, and then hides the clouds.</summary>
    public void FadeIn()
    {
        fadeIn?.Stop();
        fadeIn = StartRoutine(FadeInSteps());
    }

    private IEnumerator FadeInSteps()
    {
        foreach (var cloud in clouds)
            Fade(cloud, cloud.MorvaneSensesDensity, cloud.MapDensity);
        yield return Wait.Seconds(FadeDuration + AfterFade);
        // Cleared first, so that ToggleClouds does not stop the routine that is calling it.
        fadeIn = null;
        ToggleClouds(false);
    }

    private IEnumerator FadeSteps(CloudSet cloud, float start, float target)
    {
        var clock = Host.Current.Clock;
        var begin = clock.GameTime;
        // The share is capped at 1 and written before the check, so the last step sets exactly the
        // target.
        for (var share = 0f; share < 1;)
        {
            share = MathF.Min((float)(clock.GameTime - begin) / FadeDuration, 1);
            cloud.Renderer.Material.SetFloat(ShaderHashes.Density, float.Lerp(start, target, share));
            yield return null;
        }

        cloud.CurrentFade = null;
    }
}
