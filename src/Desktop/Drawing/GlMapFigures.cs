using MorvaneWorld.Content.Shaders;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// The player, monsters, animals and people on the map, where the processor draws that with fewer pixels than the window has. The samples of several
/// pictures cannot make them sharp, because they move by themselves. So they are drawn on their own with about all pixels of the window, and are laid
/// over the finished picture.
/// </summary>
internal sealed class GlMapFigures(GL gl, DrawingSettings settings, GlScene scene, GlScreenPasses passes, GlPictures made)
{
    /// <summary>Pixels around a figure's bounds, for its outline.</summary>
    private const int Margin = 6;

    /// <summary>Pixels around the parts that the shader reads too, because it smooths edges.</summary>
    private const int Smoothing = 3;

    /// <summary>
    /// What is nearer than a figure by fewer metres does not hide it. The map has coarse pixels, so that the ground before the figure's feet would
    /// cover them.
    /// </summary>
    private const float MinDistanceToHide = 0.7f;

    private const string Shader = "MapFigures";
    private const string GradingShader = "MapFigures GRADED";

    private static readonly int PartId = ShaderProperty.Id("_Part");
    private static readonly int DistancesId = ShaderProperty.Id("_Distances");

    private readonly ShaderValues values = new();

    /// <summary>Where the figures are in the picture.</summary>
    private readonly PictureParts parts = new();
    private GlPicture? picture;
    private bool hasIcons;
    private DrawFilter? isNeeded;
    private Action<Material>? limit;

    public static bool Contain(Material material) => material.MapPart == MapPart.Figure || ShaderLibrary.IsCreature(material.Shader);

    /// <summary>Draws them, and what is in front of them.</summary>
    /// <param name="map">Its depth tells what hides them.</param>
    /// <param name="hasIcons">Whether the map's icons belong to its picture, because clouds may hide them.</param>
    public void Draw(DrawList list, CameraView camera, SampledPicture map, bool hasIcons)
    {
        this.hasIcons = hasIcons;
        Find(list, camera, DrawingQuality.MapFiguresSize(settings.Window));
        if (parts.Count == 0)
            return;
        if (picture is null)
        {
            // Which of them is needed changes with the weather.
            passes.WarmUp(Shader);
            passes.WarmUp(GradingShader);
        }

        picture = made.Fitting(picture, parts.Size.Width, parts.Size.Height, withStencil: true);
        gl.Enable(EnableCap.StencilTest);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        gl.StencilFunc(StencilFunction.Always, 0, 1);
        var pixel = new Vector2((float)map.Canvas.Width / picture.Width, (float)map.Canvas.Height / picture.Height);
        values.Set(PartId, new(map.Offset, pixel.X, pixel.Y));
        values.Set(DistancesId, new(camera.Projection.M33, camera.Projection.M43, MinDistanceToHide, 0));
        var places = parts.PlacesIn(picture.Width, picture.Height, Smoothing);
        passes.FillDepth(picture, places, "FigureDepth", values, ("Depth", map.SkippingDepth ?? map.Depth), ("StillDepth", map.Depth));
        // With fewer triangles, hands and small patterns would vanish. With more, a frame would take a tenth longer.
        scene.DrawSome(list, camera, isNeeded ??= IsNeeded, limit ??= Limit, picture.Height, simpleHeight: settings.Window.Height * 2 / 3);
        gl.Disable(EnableCap.StencilTest);
    }

    /// <summary>Lays them over the finished map.</summary>
    public void DrawOver(uint framebuffer, int width, int height, CameraView camera)
    {
        if (parts.Count == 0)
            return;
        var grading = GlScreenPasses.GradingOf(camera);
        var shader = grading is null ? Shader : GradingShader;
        passes.DrawOver(framebuffer, width, height, parts.PlacesIn(width, height), shader, grading ?? GlScreenPasses.Nothing, picture!);
    }

    private void Find(DrawList list, CameraView camera, SKSizeI size)
    {
        parts.Clear(size);
        var view = camera.ViewProjection;
        foreach (ref readonly var command in list.Commands)
        {
            if (!Contain(command.Material) || !DrawOrder.IsVisible(command.Bounds, view))
                continue;
            var area = SeenArea.Empty;
            if (command.Kind == DrawKind.Skinned)
            {
                for (var bone = 0; bone < command.Count; bone++)
                    area = area.Join(SeenArea.Of(command.Mesh.BoneBounds[bone], list.Matrices[command.First + bone] * view));
            }
            else
            {
                area = SeenArea.Of(command.Bounds, view);
            }

            parts.Add(area.PixelsOf(size, Margin));
        }
    }

    private bool IsNeeded(in DrawCommand command) =>
        Contain(command.Material) || command.Material.MapPart == MapPart.Icon || DrawOrder.IsInAir(command.Material);

    /// <summary>Limits what is drawn next to the pixels of figures, unless it belongs to them.</summary>
    private void Limit(Material material)
    {
        // Icons that GlMapIcons draws are cut out of the figures behind them. With a stencil of 0, no rain is drawn there either.
        var isCutOut = material.MapPart == MapPart.Icon && !hasIcons;
        gl.StencilFunc(isCutOut || Contain(material) ? StencilFunction.Always : StencilFunction.Equal, isCutOut ? 0 : 1, 1);
        if (isCutOut)
            gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.OneMinusSrcAlpha);
        // The player's silhouette is visible through houses.
        if (material.DepthTest || !ShaderLibrary.IsCreature(material.Shader))
            return;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Greater);
    }
}
