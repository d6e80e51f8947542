using MorvaneWorld.Analytics;
using MorvaneWorld.Ui;

namespace MorvaneWorld.StandIns;

/// <summary>Keeps the place of a panel that is still to come.</summary>
public sealed class UnfinishedPanel(GUIPanelIdentifier identifier, MapState mapState) : GuiPanel
{
    public override GUIPanelIdentifier PanelIdentifier => identifier;

    public override MapState MapState => mapState;
}
