using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// The player's figure on the map, where the processor draws that with fewer pixels than the window has. The samples of several pictures cannot
/// make the figure sharp, because it does not move with the ground. So it is drawn on its own, in a small part of the window.
/// </summary>
internal sealed class GlPlayerFigure(GL gl, GlMapDepth depth, GlPictures made)
{
    /// <summary>The part's width and height are multiples of so many pixels of the window, because a new texture makes a frame slow.</summary>
    private const int SizeStep = 64;

    /// <summary>In a part with a larger width or height, the figure needs less smoothing.</summary>
    private const int LargeSize = 512;

    /// <summary>Pixels around the figure's bounds, for its light outline.</summary>
    private const int Margin = 6;

    private GlPicture? picture;
    private GlPicture? other;
    private SKSizeI window;
    private int width;
    private int height;

    /// <summary>The height of the figure's lowest part, which is the ring at its feet.</summary>
    private float ground;

    /// <summary>The part of the window where the figure is, from the lower left corner. Empty if it is drawn with the map.</summary>
    public SKRectI Part { get; private set; }

    public bool IsSeparate => !Part.IsEmpty;

    /// <summary>It is drawn with so many times the width and height, which smooths its edges. Multisampling takes the processor longer.</summary>
    private float Enlargement => Math.Max(width, height) > LargeSize ? 1.25f : 1.5f;

    /// <summary>Looks for the figure in what a camera sees. Call it before drawing the map.</summary>
    public void Find(DrawList list, CameraView camera, SKSizeI windowSize)
    {
        window = windowSize;
        ground = float.MaxValue;
        var area = SeenArea.Empty;
        foreach (ref readonly var command in list.Commands)
        {
            if (!command.Material.IsPlayerFigure || !DrawOrder.IsVisible(command.Bounds, camera.ViewProjection))
                continue;
            ground = Math.Min(ground, command.Bounds.Max.Y);
            area = area.Join(SeenArea.Of(command.Bounds, camera.ViewProjection));
        }

        var size = new Vector2(window.Width, window.Height);
        var needed = (area.Max - area.Min) * size + new Vector2(2 * Margin);
        // At the nearest zoom, a rider takes about 60 % of the window's height. If it takes more, the camera is flying past it.
        if (needed.X <= 0 || Math.Max(needed.X, needed.Y) > window.Height * 2 / 3)
        {
            Part = default;
            return;
        }

        width = Fitting(width, needed.X);
        height = Fitting(height, needed.Y);
        // Multiples of four, so that the enlarged part begins at a whole pixel.
        var start = ((area.Min + area.Max) * size - new Vector2(width, height)) / 2;
        Part = SKRectI.Create((int)start.X & ~3, (int)start.Y & ~3, width, height);
    }

    /// <summary>Lets the figure be drawn with everything else.</summary>
    public void Forget() => Part = default;

    /// <summary>From what the camera sees to what it sees in the part.</summary>
    public Matrix4x4 ToPart()
    {
        var middle = new Vector2((float)Part.MidX / window.Width, (float)Part.MidY / window.Height) * 2 - Vector2.One;
        return Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0)
            * Matrix4x4.CreateScale((float)window.Width / Part.Width, (float)window.Height / Part.Height, 1);
    }

    /// <summary>Lets the map be drawn where the figure is, also if <see cref="GlMovement"/> skips it: the figure needs the map's depth.</summary>
    public void Uncover(GlCanvas map)
    {
        var (x, y) = ((float)map.Width / window.Width, (float)map.Height / window.Height);
        map.ClearDepth(SKRectI.Create((int)(Part.Left * x) - 1, (int)(Part.Top * y) - 1, (int)(Part.Width * x) + 3, (int)(Part.Height * y) + 3));
    }

    /// <summary>Prepares a picture of the figure. Call it before anything else is drawn, as <see cref="GlMapDepth.Prepare"/> says.</summary>
    /// <param name="offset">Of the map's picture, in its pixels.</param>
    public void Prepare(GlPicture map, Vector2 offset, in Matrix4x4 projection)
    {
        // The last one may still be shown.
        (picture, other) = (other, picture);
        picture = made.Fitting(picture, (int)(Enlargement * Part.Width), (int)(Enlargement * Part.Height), withStencil: true);
        var pixel = new Vector2((float)map.Width / window.Width, (float)map.Height / window.Height);
        depth.Prepare(picture, map, new Vector2(Part.Left, Part.Top) * pixel + offset, pixel / Enlargement, projection);
    }

    /// <summary>Lets the next commands draw the figure, and what is in front of it.</summary>
    public void Begin()
    {
        depth.Begin(picture!);
        gl.Viewport(
            (int)(-Enlargement * Part.Left), (int)(-Enlargement * Part.Top), (uint)(Enlargement * window.Width),
            (uint)(Enlargement * window.Height));
    }

    /// <summary>
    /// Whether to draw something in the figure's part. What lies on the ground cannot hide the figure, and the map's depth tells where houses and
    /// plants do.
    /// </summary>
    public bool Needs(in DrawCommand command) => command.Material.IsPlayerFigure || IsBodyOfOther(command.Material)
        || command.Material.IsTransparent && command.Bounds.Max.Y > ground + GlMapDepth.MinDistanceToHide;

    /// <summary>
    /// Everything else is drawn only over the figure. Beside it, the map already shows it. Of the bodies of other figures, which are drawn first,
    /// only the depth is needed.
    /// </summary>
    public void Limit(Material material)
    {
        var isBody = IsBodyOfOther(material);
        gl.ColorMask(!isBody, !isBody, !isBody, !isBody);
        if (isBody)
            gl.StencilFunc(StencilFunction.Always, 0, 1);
        else
            depth.Limit(material.IsPlayerFigure);
    }

    /// <summary>Returns the figure. Its colours are premultiplied with alpha.</summary>
    public GlPicture End()
    {
        gl.ColorMask(true, true, true, true);
        depth.End();
        return picture!;
    }

    private static bool IsBodyOfOther(Material material) =>
        material.RenderQueue < DrawOrder.OutlineQueue && !material.IsTransparent && GlMapFigures.Contain(material);

    private static int Fitting(int size, float needed) =>
        needed > size || needed < size - 2 * SizeStep ? ((int)needed / SizeStep + 1) * SizeStep : size;
}
