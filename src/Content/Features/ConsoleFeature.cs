/*
 * Builds the console window and gives its build method to the installer. The output label lies
 * inside the scroll area, and ConsoleWindow receives both along with the input field, so it can
 * write text and scroll separately.
 */
using MorvaneWorld.Content.Look;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Ui;
using static MorvaneWorld.Content.Look.Widgets;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Content.Features;

/// <summary>The developers' console: the upper half of the screen.</summary>
public static class ConsoleFeature
{
    private static readonly TextStyle Typed = Lettering.Small with { Font = Lettering.Body, Color = Palette.Bone };

    public static Installer Installer => new ConsoleInstaller(Window);

    public static SceneObject Window()
    {
        var output = Label("", Typed);
        var scroll = Scroll(0, output);
        // Only the scroll area grows, so the input field keeps its own height at the bottom of the
        // fixed panel.
        var canvas = Canvas(
            "Console",
            CanvasOrder.Console,
            Column(
                Gap,
                scroll.Grow(),
                Field("SetFact(3,1)").Out(out var input))
                .With(new Box { Style = Plates.Panel.Filled(Palette.Night.WithAlpha(0.93f)) })
                .Pad(new Edges(44, 40)).Size(1085, 1180).Pin(Anchor.Top, 0, -20));
        return canvas.With(new ConsoleWindow { Canvas = canvas, Output = output, Scroll = scroll, Input = input }).Object;
    }
}
