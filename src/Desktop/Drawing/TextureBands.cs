namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Where the processor draws, large tables of data such as the ground masks are drawn in bands, on one small canvas. Clearing the memory of a
/// canvas for the whole table took longer than drawing it, which the player saw as a stop while walking.
/// Each frame draws one band of a texture that <see cref="RenderTexture.IsGradual"/>.
/// </summary>
internal static class TextureBands
{
    private const int Height = 256;

    public static bool AreNeeded(RenderTexture? target, int height) =>
        target is { ExactSize: true, DepthBits: 0 } && height > Height;

    /// <summary>Draws what a camera sees, each band with another projection.</summary>
    public static void Draw(GlScene scene, DrawList list, CameraView camera, GlCanvases canvases, GlPicture picture)
    {
        var target = camera.Target!;
        var canvas = canvases.Get(picture.Width, Height, target.IsMultisampled, withDepth: false);
        var bands = (float)picture.Height / Height;
        var first = target.IsGradual ? target.DrawnRows : 0;
        target.DrawnRows = target.IsGradual ? first + Height : picture.Height;
        for (var bottom = first; bottom < Math.Min(target.DrawnRows, picture.Height); bottom += Height)
        {
            var toBand = Matrix4x4.CreateScale(1, bands, 1);
            toBand.M42 = bands - 1 - 2f * bottom / Height;
            scene.Draw(list, camera.From(camera.View, camera.Projection * toBand), canvas);
            canvas.ResolveInto(picture, bottom);
        }
    }
}
