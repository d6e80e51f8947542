using MorvaneWorld.World;

namespace MorvaneWorld.Investigations;

/// <summary>The ground of a template outside AR. It can have a different material for each type of weather.</summary>
public sealed class InvestigationGroundDummy(Renderer renderer, IReadOnlyDictionary<WeatherControl.SelWeather, Material> weatherSets)
    : Component
{
    private const int RenderQueue = 2900;

    public void UpdateMaterials(WeatherControl.SelWeather weather)
    {
        if (weatherSets.Count == 0)
            return;
        if (weatherSets.TryGetValue(weather, out var material))
            renderer.SharedMaterial = material;
        renderer.Material.RenderQueue = RenderQueue;
    }
}
