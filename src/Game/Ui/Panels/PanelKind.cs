namespace MorvaneWorld.Ui;

/// <summary>A panel and the template that it is made from, which has a <see cref="GuiPanel"/> on its topmost object.</summary>
public sealed record PanelKind(GUIPanelIdentifier Identifier, Template Template)
{
    public string Address => $"ui/panels/{Identifier}";
}
