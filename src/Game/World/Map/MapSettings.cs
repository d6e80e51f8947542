namespace MorvaneWorld.World;

/// <param name="MapSystem">The ground: mask camera, land, water, second mask camera, in this order, under a <see cref="GridSpawn"/>.</param>
/// <param name="MapLight">Sun and moon of the map; tagged <see cref="LightTag"/>.</param>
/// <param name="GIIntensity">Light from the sky while the map's light is on.</param>
/// <param name="GlobalIlluminationTexture">What shaders read as "_CameraFeed" while no camera feeds them.</param>
public sealed record MapSettings(
    Template MapSystem, Template MapLight, float GIIntensity = 1.43f, Texture? GlobalIlluminationTexture = null)
{
    public const string LightTag = "MapLight";
}
