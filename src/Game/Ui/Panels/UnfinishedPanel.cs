using MorvaneWorld.Analytics;

namespace MorvaneWorld.Ui;

/// <summary>Keeps the place of a panel that is still to come.</summary>
public sealed class UnfinishedPanel(GUIPanelIdentifier identifier, MapState mapState) : GuiPanel
{
    public override GUIPanelIdentifier PanelIdentifier => identifier;

    public override MapState MapState => mapState;
}
