using MorvaneWorld.News;
using MorvaneWorld.Options;

namespace MorvaneWorld.Hud;

/// <summary>
/// Handles the menu's keys outside the map. They lead from one panel to another, also from a page in front of it. The key of what is open
/// does the same as Escape, and that of the menu returns to the map and opens it there.
/// </summary>
public sealed class MenuKeys(PanelSwitcher panels, BackKey backKey)
{
    public void Handle(WindowsManager windows, BottomMenu menu)
    {
        // On the map, the menu handles its keys itself.
        var isOnlyMapOpen = panels.IsOnMap && windows.GetOpenedWindowsCount() == 0;
        if (isOnlyMapOpen || !MayLeave(windows))
            return;
        if (BottomMenu.TakeMenuKey())
        {
            menu.PlaySound();
            CloseWindows(windows);
            menu.OpenOnMap();
            if (!panels.IsOnMap)
                panels.Open(new OpenPanelSignal(GUIPanelIdentifier.Map));
            return;
        }

        // Open settings close themselves with their key.
        if (windows.FrontContent is not SettingsData && menu.OpenSettingsByKey())
            return;
        var panel = menu.TakeKeyOfPanel();
        if (panel == GUIPanelIdentifier.None)
            return;
        if (panel == GetOpenPanel(windows))
        {
            backKey.Press(windows, panels, menu);
            return;
        }

        menu.PlaySound();
        CloseWindows(windows);
        panels.Open(new OpenPanelSignal(panel));
    }

    private static void CloseWindows(WindowsManager windows)
    {
        if (windows.GetOpenedWindowsCount() > 0)
            windows.CloseEverything();
    }

    /// <summary>
    /// Not during an encounter, a purchase or the like, nor while a window needs an answer, nor if the next panel could not open
    /// immediately.
    /// </summary>
    private bool MayLeave(WindowsManager windows) => backKey.CanProcessBack && windows.ShowsOnlyPages && panels.CanSwitch;

    private GUIPanelIdentifier GetOpenPanel(WindowsManager windows) =>
        windows.FrontContent is NewsHubWindowData ? GUIPanelIdentifier.NewsHubWindow : panels.CurrentIdentifier;
}
