namespace MorvaneWorld.Core;

/// <summary>
/// A feature that takes part in the start-up. Its installer binds it with
/// <see cref="ModuleBindings.BindModule"/>; the game then starts one module after the other, by priority.
/// </summary>
public interface IModule
{
    /// <summary>The id under which the start-up finds its modules.</summary>
    const string InitializeOnStart = "InitializeOnStart";

    /// <summary>The start-up waits until this is true.</summary>
    bool Initialized { get; }

    /// <summary>A value of <see cref="ModulesInitializationPriorities"/>. Lower ones start first.</summary>
    int Priority { get; }

    /// <summary>False if the game must restart when it is suspended while this module starts.</summary>
    bool Interruptable { get; }

    /// <summary>Localization key of the text on the loading screen while this module starts.</summary>
    string InitializationText { get; }

    /// <summary>Starts the module. It may finish immediately, or after a response, a load or a decision of the player.</summary>
    void InitializeModule();

    /// <summary>Called on modules that implement <see cref="IHiddenWithMap"/> when the map is covered.</summary>
    void Hide()
    {
    }

    /// <summary>Called when the map is visible again.</summary>
    void Resume()
    {
    }
}
