namespace MorvaneWorld.Ui;

/// <summary>Explains its element while the mouse rests on it. Without a text, nothing appears.</summary>
public sealed class Tooltip(Func<string?> text) : Component
{
    public string Text => text() ?? "";
}
