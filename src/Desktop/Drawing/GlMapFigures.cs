using System.Numerics;
using MorvaneWorld.Content.Shaders;
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Monsters, animals and people on the map, where the processor draws that with fewer pixels than the window has. The samples of several pictures
/// cannot make them sharp, because they move by themselves. So they are drawn on their own with about all pixels of the window, and are laid over
/// the finished picture.
/// </summary>
internal sealed class GlMapFigures(GlTextures textures, GlScreenPasses passes, GlMapDepth depth, GlPictures made, GlMapIcons icons)
{
    /// <summary>Pixels around a figure's bounds, for its outline.</summary>
    private const int Margin = 6;

    /// <summary>Pixels around the parts that the shader reads too, because it smooths edges.</summary>
    private const int Smoothing = 3;

    private const string Shader = "MapFigures UPSIDE_DOWN";
    private const string GradingShader = "MapFigures UPSIDE_DOWN GRADED";

    private static readonly ShaderValues Nothing = new();

    /// <summary>Where the figures are in the picture that the camera draws now, and in <see cref="picture"/>, which can be older.</summary>
    private PictureParts parts = new();
    private PictureParts drawnParts = new();
    private GlPicture? picture;

    /// <summary>Whether they are drawn on their own. Otherwise they belong to the map's picture.</summary>
    public bool AreSeparate { get; private set; }

    /// <summary>Whether any have been prepared.</summary>
    public bool AreVisible => drawnParts.Count > 0;

    public int Height => drawnParts.Size.Height;

    public static bool Contain(Material material) => material.IsPlayerFigure || ShaderLibrary.IsCreature(material.Shader);

    /// <summary>Looks for them in what a camera sees. Call it before drawing the map.</summary>
    public void Find(DrawList list, CameraView camera, SKSizeI window)
    {
        AreSeparate = true;
        parts.Clear(DrawingQuality.MapFiguresSize(window));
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

            parts.Add(area.PixelsOf(parts.Size, Margin));
        }
    }

    /// <summary>Lets them be drawn with everything else.</summary>
    public void Forget()
    {
        AreSeparate = false;
        parts.Clear(default);
    }

    /// <summary>Prepares a picture of the figures. Call it before anything else is drawn, as <see cref="GlMapDepth.Prepare"/> says.</summary>
    public void Prepare(GlPicture map, Vector2 mapOffset, in Matrix4x4 projection)
    {
        (parts, drawnParts) = (drawnParts, parts);
        if (drawnParts.Count == 0)
            return;
        if (picture is null)
        {
            // Which of them is needed changes with the weather.
            passes.WarmUp(Shader);
            passes.WarmUp(GradingShader);
        }

        picture = made.Fitting(picture, drawnParts.Size.Width, drawnParts.Size.Height, withStencil: true);
        var pixel = new Vector2((float)map.Width / picture.Width, (float)map.Height / picture.Height);
        depth.Prepare(picture, map, mapOffset, pixel, projection, drawnParts.PlacesIn(picture, Smoothing));
    }

    /// <summary>Lets the next commands draw the figures, and what is in front of them.</summary>
    public void Begin() => depth.Begin(picture!);

    /// <summary>Whether to draw something here: figures, and what can be in front of them, such as smoke.</summary>
    public bool Needs(in DrawCommand command) =>
        Contain(command.Material) || (command.Material.IsMapIcon ? !icons.AreSeparate : DrawOrder.IsInAir(command.Material));

    /// <summary>Adds them to a copy of the finished map.</summary>
    public void AddTo(GlPicture result, GlPicture finishedMap, ShaderValues? grading)
    {
        textures.Provide("Figures", picture!.Color);
        passes.DrawInto(
            result, grading is null ? Shader : GradingShader, grading ?? Nothing, finishedMap, parts: drawnParts.PlacesIn(result));
    }
}
