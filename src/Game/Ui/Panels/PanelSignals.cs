namespace MorvaneWorld.Ui;

public enum GUIPanelIdentifier
{
    None = 0,
    Map = 1,
    Bestiary = 2,
    Journal = 3,
    Alchemy = 4,
    Character = 5,
    Tasks = 6,
    Shop = 7,
    Skills = 8,
    Nest = 9,
    NewsHubWindow = 10,
    Social = 11,
}

/// <summary>Base of the data that a panel is opened with.</summary>
public class GUIPanelData
{
    /// <summary>Index of the page to open.</summary>
    public virtual int GetShowTabX() => 0;
}

public sealed record OpenPanelSignal(GUIPanelIdentifier PanelIdentifier, GUIPanelData? AdditionalData = null);

public sealed record PanelOpenedSignal(GUIPanelIdentifier PanelIdentifier, bool Success);

public sealed record GuiPanelHiddenSignal(GUIPanelIdentifier PanelIdentifier);

/// <summary>Closes the panel and returns to the map.</summary>
public sealed record CloseGuiPanelSignal(GUIPanelIdentifier PanelIdentifier);

/// <summary>Sets whether panels can be opened from the menu.</summary>
public sealed record TogglePanelsLockSignal(IReadOnlyList<GUIPanelIdentifier>? LockedPanels, IReadOnlyList<GUIPanelIdentifier>? UnlockedPanels);

/// <summary>Hides or shows all panels and the menu.</summary>
public sealed record ToggleGUISignal(bool IsEnabled);

public sealed record ToggleBottomMenuButtons(bool Enabled);

/// <summary>Shows or hides the medallion, which activates the senses.</summary>
public sealed record ToggleMedallionSignal(bool Enabled);
