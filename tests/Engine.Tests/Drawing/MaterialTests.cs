/*
 * Checks that a cloned Material shares no changeable state with its source, that a texture's
 * offset and scale can be set separately, and that Color accepts only well-formed hex text. No
 * game or graphics device is set up for these tests.
 */
namespace MorvaneWorld.Tests.Engine.Drawing;

public class MaterialTests
{
    [Fact]
    public void Changing_a_copy_does_not_change_the_original()
    {
        var texture = new Texture2D("wood", 1, 1);
        var first = new Material("Lit", Color.FromHex("#FF0000")) { MainTexture = texture, Blending = Blending.Cutout };
        first.EnableKeyword("PLANE_CLIPPING");
        var copy = first.Clone();
        copy.Color = Color.White;
        copy.SetKeyword("PLANE_CLIPPING", false);
        copy.MainTexture = null;

        Assert.Equal(new Color(1, 0, 0), first.Color);
        Assert.Equal("PLANE_CLIPPING", first.Keywords);
        Assert.Same(texture, first.MainTexture);
        // The queue of 2450 comes from the Cutout blending that was set on the first material, so
        // the clone has taken it over.
        Assert.Equal(2450, copy.RenderQueue);
    }

    [Fact]
    public void Texture_offset_and_scale_are_independent()
    {
        var material = new Material("Lit");
        material.SetTextureOffset("_Diffuse", new(0.5f, 0));
        // Both setters write to one vector, with the scale in X and Y and the offset in Z and W,
        // so each must leave the other half alone.
        Assert.Equal(new Vector4(1, 1, 0.5f, 0), material.GetVector("_DiffuseArea"));
        material.SetTextureScale("_Diffuse", new(2, 3));
        Assert.Equal(new Vector4(2, 3, 0.5f, 0), material.GetVector("_DiffuseArea"));
    }

    [Theory]
    [InlineData("#E07A3A", true)]
    [InlineData("E07A3A80", true)]
    [InlineData("ember", false)]
    [InlineData("#12345", false)]
    [InlineData("", false)]
    public void Colours_are_parsed(string text, bool valid)
    {
        Assert.Equal(valid, Color.TryFromHex(text, out var color));
        // The lowest byte of the packed colour is red.
        if (valid)
            Assert.Equal(0xE0, (int)(color.ToBytes() & 255));
    }
}
