namespace MorvaneWorld.Content.Hud;

/// <summary>The names of the panels.</summary>
public static class MenuTexts
{
    public static string Of(GUIPanelIdentifier panel) => $"UI/MENU/{panel.ToString().ToUpperInvariant()}";
}
