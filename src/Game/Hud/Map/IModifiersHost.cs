namespace MorvaneWorld.Hud;

/// <summary>A window that shows the icons of the player's active modifiers while it is open.</summary>
public interface IModifiersHost
{
    /// <summary>Parent of the icons, which start at its upper left corner.</summary>
    Transform ModifiersRoot { get; }

    /// <summary>Must not be covered by the icons.</summary>
    RectTransform MainPanel { get; }
}
