namespace MorvaneWorld.Hud;

/// <summary>What stands on the screen from the beginning.</summary>
public sealed record GuiTemplates(
    Template MainCanvas, Template BottomMenu, Template WindowsManager, Template Notifications, Template ScreenCapture);
