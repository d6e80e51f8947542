using SkiaSharp;
using Texture = MorvaneWorld.Engine.Drawing.Texture;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Draws the map where there is no graphics card, and the processor can only draw some of the window's pixels. Each frame draws another picture, and
/// shows the sum of the last ones. Monsters and people, which move by themselves, are laid over it.
/// </summary>
internal sealed class MapFrame(
    DrawingSettings settings, GlScene scene, GlCanvases canvases, GlScreenPasses passes, GlWindow window, GlSupersampling sum, GlMapFigures figures,
    GlMapIcons icons)
{
    /// <summary>
    /// Beyond this movement, as a part of the picture's height, the camera has jumped: the last picture shows another place, of which nothing must
    /// remain.
    /// </summary>
    private const float MaxMovementToReuse = 0.1f;

    /// <summary>
    /// If the sunlight changes by a larger part in a frame, as in lightning, the last samples must get the light of the new picture. Smaller changes
    /// are not seen.
    /// </summary>
    private const float MaxChangeOfLight = 0.005f;

    /// <summary>
    /// What stands still is drawn less often after so many pictures without a change of view or objects. By then, houses are no longer being lowered,
    /// so that the depth of what stands still remains right.
    /// </summary>
    private const int PicturesUntilSkipping = 60;

    private DrawFilter? isOfPicture;
    private PictureOverlay? drawOver;

    // All that lasts from one frame to the next, besides the sum, and the figures and icons that are laid over it:

    /// <summary>The last picture. Null if the last frame showed something else.</summary>
    private SampledPicture? last;

    /// <summary>What it was drawn from. The next frame fills the same list and camera again.</summary>
    private DrawList list = null!;
    private CameraView camera = null!;
    private SKSizeI lastWindow;

    /// <summary>The last picture whose samples have been added to the sum. Null if the next one shows another place.</summary>
    private SampledPicture? added;

    /// <summary>What hides the figures. With another offset in each frame, the edges of roofs would flicker.</summary>
    private SampledPicture? hiding;

    /// <summary>The last picture with another view or other objects, and how many objects there are.</summary>
    private int lastChange;
    private (int, int) objects;

    /// <summary>Whether clouds may hide the icons, so that these belong to the picture.</summary>
    private bool hasIcons;

    /// <summary>The strength of the sunlight, and the table that graded the colours.</summary>
    private float light;
    private Texture? grading;

    /// <summary>How many times longer a frame will take when the camera begins to move.</summary>
    public double PossibleSlowdown => last is { IsResting: true } ? DrawingSettings.SharpeningFactor : 1;

    /// <param name="number">See <see cref="SampledPicture"/>.</param>
    public void Draw(DrawList list, CameraView camera, int number)
    {
        // In a window of another size, the last picture would be distorted.
        if (lastWindow != settings.Window)
            Forget(keepsSum: false);
        lastWindow = settings.Window;

        // The last picture is finished only now, because that keeps the processor busy while this one is prepared. What this one reads must be drawn
        // before: the driver paints everything before it reads what was drawn lately. The shadows usually are, unless the camera has jumped.
        scene.PrepareShadows(list, camera);
        var shown = last is null ? null : Finish();

        last = NextPicture(list, camera, number);
        this.list = list;
        this.camera = camera;
        hasIcons = GlMapIcons.MayBeHidden(list, camera);
        if (number - lastChange > PicturesUntilSkipping)
            last = last with { SkippingDepth = sum.Movement.HideStill(last) };
        last.Canvas.Picture!.UseDepth(last.SkippingDepth ?? last.Depth);
        scene.Draw(list, camera, last.Canvas, last, isOfPicture ??= IsOfPicture);

        if (shown is null)
        {
            DrawFigures();
            shown = Finish();
        }

        window.Show(shown, drawOver ??= DrawOver);
    }

    /// <summary>
    /// Draws what the next frame lays over this picture, and its shadows. Call it after showing a frame, so that the processor paints them while the
    /// game prepares the next one.
    /// </summary>
    public void DrawFigures()
    {
        if (last is null)
            return;
        if (hiding?.View != last.View || hiding.Place == last.Place)
            hiding = last;
        figures.Draw(list, camera, hiding, hasIcons);
        icons.Find(list, camera, mayBeHidden: hasIcons);
        scene.PrepareShadows(list, camera, isAhead: true);
    }

    /// <summary>Call it in each frame that does not show the map.</summary>
    /// <param name="keepsSum">Whether the window shows no other picture, which would use the same sum.</param>
    public void Forget(bool keepsSum)
    {
        last = null;
        hiding = null;
        if (!keepsSum)
            added = null;
    }

    /// <summary>Decides how the samples of the next picture are added, and gives it another offset.</summary>
    private SampledPicture NextPicture(DrawList list, CameraView camera, int number)
    {
        var size = settings.PictureSize;
        var view = SeenFrom.Of(camera);
        var lastLight = light;
        light = camera.Lighting.SunIntensity;
        var hasNewLight = Math.Abs(light - lastLight) > MaxChangeOfLight * Math.Max(light, lastLight);
        if (added?.View.MovementTo(camera) > MaxMovementToReuse)
            added = null;
        // A walk begins and ends with very small movements. While the light changes, everything seems to move.
        var isResting = added?.View == view && added.Canvas.Width == size.Width && !hasNewLight;
        if (!isResting)
            sum.ForgetMovement();
        // Until it is known what moves by itself, samples are added as during a walk.
        var followsView = !sum.KnowsMovement;
        var lastObjects = objects;
        objects = (list.Commands.Length, list.Matrices.Length);
        if (followsView || objects != lastObjects || last is null)
            lastChange = number;
        // The last picture's depth is still needed, and what stands still keeps its colours from the last one with the same offset.
        var canvas = canvases.Get(size.Width, size.Height, isMultisampled: false, withDepth: true, slot: 1 + number % SampledPicture.Offsets);
        // While a panel covered the map, the last depth may have been deleted. If the camera rests, this one is the same, with the same offset.
        if (last is null)
            added = isResting ? added! with { Canvas = canvas, Number = number - SampledPicture.Offsets } : null;
        return new(canvas, number, (float)settings.SharpSize.Width / size.Width)
        {
            View = view,
            IsResting = isResting,
            HasNewLight = hasNewLight,
            FollowsView = followsView,
            CameraStep = followsView && added is not null ? new(view.Eye - added.View.Eye, 1) : default,
        };
    }

    /// <summary>
    /// Applies the passes to the last picture, and adds its samples to the sum. During a walk, the sum is moved first to where the same places are now.
    /// The list and the camera may already have the next frame's values, which is right, because the map's passes only change colours.
    /// </summary>
    private GlPicture Finish()
    {
        var picture = last!;
        // The first one was finished at once, as there was no other to show.
        if (picture.Number == added?.Number)
            return sum.Picture;
        var whole = passes.Run(camera, picture.Canvas, list.Globals);
        var smooth = passes.Finish(whole, settings, list.Globals);
        var table = GlScreenPasses.GradingOf(camera)?.GetTexture("_gradeTex");
        if (table != grading)
        {
            // When the weather changes, everything gets other colours.
            sum.ForgetMovement();
            picture = picture with { IsResting = false, HasNewLight = true, FollowsView = true };
        }

        grading = table;
        if (picture.FollowsView)
            sum.AddMoving(picture, added, whole, smooth, settings.SharpSize);
        else
            sum.AddResting(picture, whole, smooth, settings.SharpSize);
        added = picture;
        return sum.Picture;
    }

    private void DrawOver(uint framebuffer, int width, int height)
    {
        // The player hides icons. Other figures are cut out where an icon is in front of them.
        icons.DrawOver(framebuffer, width, height);
        figures.DrawOver(framebuffer, width, height, camera);
    }

    private bool IsOfPicture(in DrawCommand command) =>
        !GlMapFigures.Contain(command.Material) && (hasIcons || command.Material.MapPart != MapPart.Icon);
}
