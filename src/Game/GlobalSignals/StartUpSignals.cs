namespace MorvaneWorld.GlobalSignals;

/// <summary>Fired when a step of the start-up begins.</summary>
/// <param name="SlugDisplayInfo">The localization key of its text on the loading screen.</param>
public sealed record OnGameInitializing(int JobNumber, int JobsCount, string SlugDisplayInfo)
{
    public string DisplayInfo { get; } = Texts.Translate(SlugDisplayInfo);
}

/// <summary>Fired when the start-up waits for a download.</summary>
/// <param name="Size">In bytes.</param>
/// <param name="Time">Seconds in which the progress bar is filled.</param>
public sealed record OnGameInitializingDownload(int Size, float Time);

/// <summary>Fired before the modules of the game scene are started.</summary>
public sealed record OnGameStarting;

/// <summary>Fired when all modules have started and the player can play.</summary>
public sealed record OnGameStarted;

/// <summary>Fired when a module begins to start (true) and when it has started (false).</summary>
public readonly record struct BlockLoaderSignal(bool Block, IModule Module);

/// <summary>Text for the loading screen.</summary>
public sealed record LoaderInfo(string Message);
