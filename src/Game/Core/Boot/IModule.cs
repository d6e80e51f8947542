namespace MorvaneWorld.Core;

/// <summary>
/// A feature that takes part in the start-up. Its installer binds it with
/// <see cref="ModuleBindings.BindModule"/>; the game then starts one module after the other, by priority.
/// </summary>
public interface IModule
{
    /// <summary>The id under which the start-up finds its modules.</summary>
    const string InitializeOnStart = "InitializeOnStart";

    /// <summary>The start-up waits for this; a module that never says so stops it for all.</summary>
    bool Initialized { get; }

    /// <summary>Its place in <see cref="ModulesInitializationPriorities"/>: lower starts first.</summary>
    int Priority { get; }

    /// <summary>False when the game must boot anew if the player leaves and returns while this module starts.</summary>
    bool Interruptable { get; }

    /// <summary>Key of the text that the loading screen shows meanwhile.</summary>
    string InitializationText { get; }

    /// <summary>Starts the module. It may be ready at once, or after an answer, a load, a decision of the player.</summary>
    void InitializeModule();

    /// <summary>The map is being covered. The game calls it on modules that are <see cref="IHiddenWithMap"/>.</summary>
    void Hide()
    {
    }

    /// <summary>The map shows again.</summary>
    void Resume()
    {
    }
}
