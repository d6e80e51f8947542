namespace MorvaneWorld.Hud;

/// <summary>A window that shows the map's modifier signs while it is open.</summary>
public interface IModifiersHost
{
    /// <summary>The signs hang from its upper left corner.</summary>
    Transform ModifiersRoot { get; }
}
