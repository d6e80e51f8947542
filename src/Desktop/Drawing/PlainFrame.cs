namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Draws fights, talks, comics, and everything where there is a graphics card. Without one, pictures of resting cameras are added up, which makes
/// what stands still as sharp as with one.
/// </summary>
internal sealed class PlainFrame(
    DrawingSettings settings, GlScene scene, GlCanvases canvases, GlScreenPasses passes, GlWindow window, GlSupersampling sum)
{
    private readonly RestingCameras resting = new();

    /// <summary>How many times longer a frame will take when the camera begins to rest.</summary>
    public double PossibleSlowdown => resting.Frames > 0 ? 1 : DrawingSettings.SharpeningFactor;

    /// <param name="number">See <see cref="SampledPicture"/>.</param>
    public void Draw(DrawList list, ReadOnlySpan<CameraView> cameras, int number)
    {
        var size = settings.PictureSize;
        var canvas = canvases.Get(size.Width, size.Height, settings.IsMultisampled, withDepth: true);
        var isSharpened = settings is { IsSoftware: true, IsMultisampled: false } && !GlScreenPasses.HasVignette(list.Globals)
            && resting.Follow(cameras, size.Height);
        if (!isSharpened)
            resting.Forget();
        var picture = !isSharpened ? null
            : new SampledPicture(canvas, number, (float)settings.Window.Width / size.Width) { IsResting = resting.Frames > 1 };

        for (var i = 0; i < cameras.Length; i++)
        {
            var camera = cameras[i];
            scene.Draw(list, isSharpened ? resting.Keep(camera, i) : camera, canvas, picture);
            if (i < cameras.Length - 1 && camera.PostPasses.Exists(static pass => pass.Enabled))
                passes.CopyInto(canvas, passes.Run(camera, canvas, list.Globals));
        }

        // The processor paints this picture meanwhile.
        if (settings.IsSoftware)
            scene.PrepareShadows(list, cameras[^1], isAhead: true);
        var whole = passes.Run(cameras[^1], canvas, list.Globals);
        var finished = passes.Finish(whole, settings, list.Globals);
        if (picture is not null)
        {
            sum.AddResting(picture, whole, finished, settings.Window);
            finished = sum.Picture;
        }

        window.Show(finished);
    }

    /// <summary>Call it in each frame that shows the map.</summary>
    public void Forget() => resting.Forget();
}
