namespace MorvaneWorld.Ui;

/// <summary>A panel and its template, whose root object has a <see cref="GuiPanel"/>.</summary>
public sealed record PanelKind(GUIPanelIdentifier Identifier, Template Template)
{
    public string Address => $"ui/panels/{Identifier}";
}
