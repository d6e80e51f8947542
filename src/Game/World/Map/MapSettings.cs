namespace MorvaneWorld.World;

/// <param name="MapSystem">The ground: mask camera, land, water, second mask camera, in this order, under a <see cref="GridSpawn"/>.</param>
/// <param name="MapLight">The map's sun and moon light. Tagged <see cref="LightTag"/>.</param>
/// <param name="GIIntensity">Intensity of the sky's light while the map's light is enabled.</param>
/// <param name="GlobalIlluminationTexture">Default of the shader texture "_CameraFeed" without a camera.</param>
public sealed record MapSettings(
    Template MapSystem, Template MapLight, float GIIntensity = 1.43f, Texture? GlobalIlluminationTexture = null)
{
    public const string LightTag = "MapLight";
}
