namespace MorvaneWorld.Hud;

/// <summary>Templates of the user interface that exists from the start.</summary>
public sealed record GuiTemplates(
    Template MainCanvas, Template BottomMenu, Template WindowsManager, Template NotificationPanel, Template ScreenCapturePanel);
