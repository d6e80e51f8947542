/*
 * Builds the console window and, in developer setups only, supplies the installers for it and for
 * the overlays. The console installer receives Window as its template and the command types
 * gathered from all features. The overlay installer binds templates by name, among them the
 * movement panel built here.
 */
using MorvaneWorld.Content.Audio;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Core;

/// <summary>The developer console, in the upper half of the screen.</summary>
public sealed class ConsoleFeature : Feature
{
    private static readonly TextStyle Typed = Lettering.Small with { Font = Lettering.Body, Color = Palette.Bone };

    /// <summary>
    /// Game collects this list from each feature, so a type with commands has to be listed by some
    /// feature to reach the console.
    /// </summary>
    public override IEnumerable<Type> Commands => [typeof(DeveloperOverlays)];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        setup.Developer ? [new ConsoleInstaller(Window, [.. All.SelectMany(feature => feature.Commands)]), new OverlayInstaller()] : [];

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
                Field("SetFact(3,1)", maxLength: 2000).Out(out var input))
                .With(new Box { Style = Plates.Panel.Filled(Palette.Night.WithAlpha(0.93f)) })
                .Pad(new Edges(44, 40)).Size(1085, 1180).Pin(Anchor.Top, 0, -20));
        return canvas.With(new ConsoleWindow { Canvas = canvas, Output = output, Scroll = scroll, Input = input }).Object;
    }

    private static SceneObject Movement()
    {
        var panel = new LocationBasedMovementSettingsPanel
        {
            Walking = Setting(out var walking),
            Running = Setting(out var running),
            Riding = Setting(out var riding),
        };
        // One below the console's order, so that the console covers the panel where they overlap.
        return Canvas("Movement", CanvasOrder.Console - 1, Card(walking, running, riding).Fit(width: false).Width(640).Pin(Anchor.Bottom, 0, 300))
            .With(panel).Object;
    }

    /// <summary>
    /// Yields two things: the row for the layout of the card, and the item on that row for the
    /// panel's fields.
    /// </summary>
    private static LocationBasedMovementSettingsItem Setting(out Row row)
    {
        row = Row(Gap, Text("").Grow().Out(out var label), Field("m/s").Width(240).Out(out var field));
        return row.Object.Add(new LocationBasedMovementSettingsItem { ValueInputField = field, ValueNameLabel = label });
    }

    private sealed class OverlayInstaller : Installer
    {
        /// <summary>
        /// The keys are the names by which a template is looked up, so they must match what the
        /// overlays ask for.
        /// </summary>
        public override void Install(Container container) => container.BindInstance(new DeveloperOverlays.Templates(
            new Dictionary<string, Template> { ["Volumes"] = AudioFeature.Volumes, ["Movement"] = Movement }));
    }
}
