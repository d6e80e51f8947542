namespace MorvaneWorld.Content.Look;

/// <summary>
/// The widgets of the game's screens. Templates use this class and <see cref="Elements"/> with <c>using static</c>, so that their
/// structure resembles the screen.
/// </summary>
public static partial class Widgets
{
    /// <summary>The name of a monster, a place, a chapter.</summary>
    public static Label Name(string text) => Elements.Label(text, Lettering.Name).Centered().OneLine().ShrinkTo(46);

    public static Label Title(string text) => Elements.Label(text, Lettering.Title);

    public static Label Heading(string text) => Elements.Label(text, Lettering.Heading);

    public static Label Text(string text) => Elements.Label(text, Lettering.Text);

    public static Label Note(string text) => Elements.Label(text, Lettering.Note);

    public static Label Small(string text) => Elements.Label(text, Lettering.Small);

    public static Label Number(string text) => Elements.Label(text, Lettering.Number);

    public static Label In(this Label label, Color color)
    {
        label.Color = color;
        return label;
    }
}
