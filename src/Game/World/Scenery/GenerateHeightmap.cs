namespace MorvaneWorld.World;

/// <summary>
/// Converts the image of its camera, a mask of the ground, into heights. Shaders read them as "_GlobalHeight", code by
/// <see cref="ReadHeight"/>. Red in the mask is a road, green a forest and blue a building.
/// </summary>
public sealed class GenerateHeightmap(RenderTexture mask, RenderTexture heights, Texture heightTile) : Component
{
    private readonly Material material = new("HeightmapCreator");
    private readonly Texture2D copy = new("Heights", heights.Width, heights.Height) { HasMipmaps = false };
    private TexturePass? pass;

    /// <summary>How far roads flatten the ground, from 0 to 1.</summary>
    public float RoadInfluence { get; set; }

    /// <summary>Additional height of forests, from 0 to 1.</summary>
    public float ForestInfluence { get; set; }

    /// <summary>Additional height of buildings, from 0 to 1.</summary>
    public float BuildingInfluence { get; set; }

    /// <summary>Returns a height from 0 to 1. The position is from 0 to 1 too, starting at the lower left corner of the image.</summary>
    public float ReadHeight(float x, float y)
    {
        var column = Math.Clamp((int)(copy.Width * x), 0, copy.Width - 1);
        var row = copy.Height - 1 - Math.Clamp((int)(copy.Height * y), 0, copy.Height - 1);
        return copy.Pixels[(row * copy.Width + column) * 4 + 3] / 255f;
    }

    protected override void OnEnabled()
    {
        var globals = Host.Current.RenderScene.Globals;
        globals.SetTexture(ShaderHashes.GlobalMask1, mask);
        globals.SetTexture("_GlobalHeight", heights);
        material.SetTexture("_height_tile", heightTile);
        Object.Require<Camera>().PostPasses.Add(pass = new TexturePass(material, heights) { Copy = copy });
    }

    protected override void OnUpdate()
    {
        material.SetFloat("_roadInfluence", RoadInfluence);
        material.SetFloat("_forestInfluence", ForestInfluence);
        material.SetFloat("_buildingInfluence", BuildingInfluence);
    }

    protected override void OnDisabled()
    {
        if (pass is not null)
            Object.GetComponent<Camera>()?.PostPasses.Remove(pass);
    }
}
