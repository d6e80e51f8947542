namespace MorvaneWorld.Ui;

/// <param name="showButtons">Whether what stands on the map comes with it.</param>
public sealed class MapPanelData(bool showButtons) : GUIPanelData
{
    public bool ShowButtons { get; } = showButtons;
}
