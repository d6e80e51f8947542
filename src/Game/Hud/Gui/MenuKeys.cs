using MorvaneWorld.News;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>
/// Handles the menu's keys outside the map. They lead from one panel to another, also from a page in front of it. The key of what is open
/// does the same as Escape.
/// </summary>
public sealed class MenuKeys(PanelSwitcher panels, BackKey backKey)
{
    public void Handle(WindowsManager windows, BottomMenu menu)
    {
        // On the map, the menu handles its keys itself.
        var isOnlyMapOpen = panels.IsOnMap && windows.GetOpenedWindowsCount() == 0;
        if (isOnlyMapOpen || !MayLeave(windows))
            return;
        var panel = menu.TakeKeyOfPanel();
        if (panel == GUIPanelIdentifier.None)
            return;
        if (panel == GetOpenPanel(windows))
        {
            backKey.Press(windows, panels, menu, areSensesVisible: false);
            return;
        }

        if (windows.GetOpenedWindowsCount() > 0)
            windows.CloseEverything();
        panels.Open(new OpenPanelSignal(panel));
    }

    /// <summary>
    /// Not during an encounter, a purchase or the like, nor while a window needs an answer, nor if the next panel could not open
    /// immediately.
    /// </summary>
    private bool MayLeave(WindowsManager windows) => backKey.CanProcessBack && windows.ShowsOnlyPages && panels.CanSwitch;

    private GUIPanelIdentifier GetOpenPanel(WindowsManager windows) =>
        windows.FrontContent is NewsHubWindowData ? GUIPanelIdentifier.NewsHubWindow : panels.CurrentIdentifier;
}
