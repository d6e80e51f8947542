namespace MorvaneWorld.Ui;

/// <summary>Number of frames for which closed panels and windows are kept for reuse.</summary>
public sealed record GuiSettings(int PanelUnloadDelay = 1500, int WindowUnloadDelay = 700);
