/*
 * Builds the WindowsManager on a canvas that also holds the dimmed background. The background's
 * ScreenDimmer is created first, because both the outer canvas and the manager need it.
 */
namespace MorvaneWorld.Content.Ui;

/// <summary>The window manager, with the dimmed background of windows.</summary>
public static class WindowLayer
{
    public static SceneObject Manager()
    {
        var dim = Canvas("Background", CanvasOrder.WindowsBackground, Dim()).With(new CanvasGroup().Out(out var group));
        var background = new ScreenDimmer { Canvas = dim, Group = group };
        var canvas = Canvas("Windows", null, dim.With(background));
        return canvas.With(new WindowsManager { Canvas = canvas, Background = background }).Object;
    }
}
