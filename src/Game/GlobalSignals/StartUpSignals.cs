using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.GlobalSignals;

/// <summary>A step of the start-up begins: job so-and-so of so many, with the term of its text and the text itself.</summary>
public sealed record OnGameInitializing(int JobNumber, int JobsCount, string SlugDisplayInfo)
{
    public string DisplayInfo { get; } = Texts.Translate(SlugDisplayInfo);
}

/// <summary>A download that the start-up waits for: its bytes, and the seconds that its bar takes to fill.</summary>
public sealed record OnGameInitializingDownload(int Size, float Time);

/// <summary>The modules of the game scene begin to start.</summary>
public sealed record OnGameStarting;

/// <summary>Everything runs: the player can play.</summary>
public sealed record OnGameStarted;

/// <summary>True when a module of the start-up begins its work, false when it is done.</summary>
public readonly record struct BlockLoaderSignal(bool Block, IModule Module);

/// <summary>Text for the loading screen.</summary>
public sealed record LoaderInfo(string Message);
