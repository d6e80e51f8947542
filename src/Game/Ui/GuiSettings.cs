namespace MorvaneWorld.Ui;

/// <summary>How long screens that were left stay ready, in frames.</summary>
public sealed record GuiSettings(int PanelUnloadDelay = 1500, int WindowUnloadDelay = 700);
