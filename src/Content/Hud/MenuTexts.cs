using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

/// <summary>What panels are called.</summary>
public static class MenuTexts
{
    public static string Of(GUIPanelIdentifier panel) => $"UI/MENU/{panel.ToString().ToUpperInvariant()}";
}
