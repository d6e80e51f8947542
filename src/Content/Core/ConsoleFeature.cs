using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Core;

/// <summary>The developer console, in the upper half of the screen.</summary>
public sealed class ConsoleFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(DeveloperPanels)];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        setup.Developer ? [new ConsoleInstaller(Window, [.. All.SelectMany(feature => feature.Commands)])] : [];

    private static readonly TextStyle Typed = Lettering.Small with { Font = Lettering.Body, Color = Palette.Bone };

    public static SceneObject Window()
    {
        var output = Label("", Typed);
        var scroll = Scroll(0, output);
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
