namespace MorvaneWorld.Ui;

/// <param name="showButtons">Whether the HUD of the map is shown.</param>
public sealed class MapPanelData(bool showButtons) : GUIPanelData
{
    public bool ShowButtons { get; } = showButtons;
}
